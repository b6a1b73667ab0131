-- Times are Unix milliseconds. Whatever would let its finder in (device ids, session and recovery tokens) is kept as a hash.

CREATE TABLE IF NOT EXISTS players (
    id TEXT PRIMARY KEY,
    created BIGINT NOT NULL,
    display_name TEXT UNIQUE,
    language TEXT NOT NULL DEFAULT 'en',
    push_token TEXT,
    version BIGINT NOT NULL DEFAULT 0);

CREATE TABLE IF NOT EXISTS player_records (
    player_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    key TEXT NOT NULL,
    value TEXT NOT NULL,
    PRIMARY KEY (player_id, key));

CREATE TABLE IF NOT EXISTS device_logins (
    device_hash TEXT PRIMARY KEY,
    player_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE);
CREATE INDEX IF NOT EXISTS device_logins_player ON device_logins (player_id);

CREATE TABLE IF NOT EXISTS email_logins (
    email TEXT PRIMARY KEY,
    player_id TEXT NOT NULL UNIQUE REFERENCES players ON DELETE CASCADE,
    user_name TEXT NOT NULL UNIQUE,
    password_hash TEXT NOT NULL,
    failures INTEGER NOT NULL DEFAULT 0,
    locked_until BIGINT NOT NULL DEFAULT 0);

CREATE TABLE IF NOT EXISTS recoveries (
    token_hash TEXT PRIMARY KEY,
    email TEXT NOT NULL REFERENCES email_logins ON DELETE CASCADE,
    expires BIGINT NOT NULL);
CREATE INDEX IF NOT EXISTS recoveries_email ON recoveries (email);

CREATE TABLE IF NOT EXISTS sessions (
    token_hash TEXT PRIMARY KEY,
    player_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    expires BIGINT NOT NULL);
CREATE INDEX IF NOT EXISTS sessions_player ON sessions (player_id);

CREATE TABLE IF NOT EXISTS presence (
    player_id TEXT PRIMARY KEY REFERENCES players ON DELETE CASCADE,
    state INTEGER NOT NULL,
    seen BIGINT NOT NULL);

CREATE TABLE IF NOT EXISTS friends (
    player_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    friend_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    status INTEGER NOT NULL,
    PRIMARY KEY (player_id, friend_id));
CREATE INDEX IF NOT EXISTS friends_friend ON friends (friend_id);

CREATE TABLE IF NOT EXISTS blocks (
    player_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    blocked_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    PRIMARY KEY (player_id, blocked_id));
CREATE INDEX IF NOT EXISTS blocks_blocked ON blocks (blocked_id);

CREATE TABLE IF NOT EXISTS notifications (
    id TEXT PRIMARY KEY,
    player_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    sender_id TEXT NOT NULL,
    type INTEGER NOT NULL,
    content TEXT NOT NULL,
    created BIGINT NOT NULL);
CREATE INDEX IF NOT EXISTS notifications_player ON notifications (player_id, created);

CREATE TABLE IF NOT EXISTS friend_links (
    token TEXT PRIMARY KEY,
    player_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    created BIGINT NOT NULL);
CREATE INDEX IF NOT EXISTS friend_links_player ON friend_links (player_id);

CREATE TABLE IF NOT EXISTS private_rooms (
    id TEXT NOT NULL,
    creator_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    creator_name TEXT NOT NULL,
    invited_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    created BIGINT NOT NULL,
    PRIMARY KEY (id, invited_id));

CREATE TABLE IF NOT EXISTS match_parts (
    room_id TEXT NOT NULL,
    game INTEGER NOT NULL,
    player_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    victory INTEGER,
    created BIGINT NOT NULL,
    PRIMARY KEY (room_id, game, player_id));
CREATE INDEX IF NOT EXISTS match_parts_player ON match_parts (player_id);

CREATE TABLE IF NOT EXISTS nodes (
    id TEXT PRIMARY KEY,
    seen BIGINT NOT NULL);

CREATE TABLE IF NOT EXISTS connections (
    id TEXT PRIMARY KEY,
    node TEXT NOT NULL,
    player_id TEXT,
    room TEXT,
    actor INTEGER NOT NULL DEFAULT 0);
CREATE INDEX IF NOT EXISTS connections_player ON connections (player_id);
CREATE INDEX IF NOT EXISTS connections_room ON connections (room);

CREATE TABLE IF NOT EXISTS rooms (
    name TEXT PRIMARY KEY,
    created BIGINT NOT NULL,
    waiting_in TEXT,
    master INTEGER NOT NULL DEFAULT 0,
    state BYTEA NOT NULL);
CREATE INDEX IF NOT EXISTS rooms_waiting ON rooms (waiting_in);
