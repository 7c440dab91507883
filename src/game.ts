/** All code that the loading screen doesn't need. Features register themselves when their modules load. */
import './battle_pass';
import './board_view/bag/bag_manager';
import './chapters';
import './collection';
import './draw';
import './events';
import './festivals';
import './gifts';
import './guide';
import './home';
import './items';
import './notices';
import './orders';
import './platform';
import './sign';
import './settings';
import './social';
import './store';
import './store/shop';
import './tasks';
import './testers';
import './wardrobe';

export { gameLogin } from './boot/login';
