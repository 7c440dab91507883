/** All of the program that is not needed for the loading screen. Features enter themselves when their modules load. */
import '../board_view/bag/bag_manager';
import '../chapters';
import '../items';
import '../orders';
import '../sign';
import '../wardrobe';

export { gameLogin } from './login';
