namespace Korvu.Realtime;

public enum DisconnectCause
{
    None,

    /// <summary>The game has disconnected.</summary>
    DisconnectByClientLogic,

    /// <summary>The server has not answered for too long.</summary>
    ClientTimeout,

    /// <summary>The client was away for too long, and the server has removed the player from the room.</summary>
    ServerTimeout,

    /// <summary>The server is full.</summary>
    MaxCcuReached,

    /// <summary>There is no server at this address.</summary>
    ExceptionOnConnect,

    /// <summary>The server has closed the connection, for example because it shuts down.</summary>
    DisconnectByServerLogic,
}
