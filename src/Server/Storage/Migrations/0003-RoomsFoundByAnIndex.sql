-- Rooms that wait during the change are found as soon as anything in them changes.
ALTER TABLE rooms ADD COLUMN app_version TEXT;
ALTER TABLE rooms ADD COLUMN level INTEGER;
ALTER TABLE rooms ADD COLUMN rank INTEGER;
DROP INDEX rooms_waiting;
CREATE INDEX rooms_waiting ON rooms (waiting_in, app_version, level, rank, created, name);
