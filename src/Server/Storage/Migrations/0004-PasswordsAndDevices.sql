-- Wrong passwords are counted against whoever tries them, no longer against the account.
ALTER TABLE email_logins DROP COLUMN failures;
ALTER TABLE email_logins DROP COLUMN locked_until;

-- The device that asked for a new password.
ALTER TABLE recoveries ADD COLUMN device_hash TEXT;
