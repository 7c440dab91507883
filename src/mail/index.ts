export { MailManager } from './mail_manager';
