import './notice_record';
