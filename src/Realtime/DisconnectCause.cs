namespace Korvu.Realtime;

public enum DisconnectCause
{
    None,

    /// <summary>The game has closed the connection.</summary>
    DisconnectByClientLogic,

    /// <summary>The server has not answered for too long.</summary>
    ClientTimeout,

    /// <summary>The client was away for too long, and the server has removed the player from the room.</summary>
    ServerTimeout,

    /// <summary>The server is full.</summary>
    MaxCcuReached,

    /// <summary>The client could not connect to the server.</summary>
    ExceptionOnConnect,

    /// <summary>The server has closed the connection, for example because it shuts down.</summary>
    DisconnectByServerLogic,
}
