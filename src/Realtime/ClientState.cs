namespace Korvu.Realtime;

public enum ClientState
{
    Disconnected, Connecting, ConnectedOutsideRoom, JoiningRoom, InRoom,
    LeavingRoom, Disconnecting
}
