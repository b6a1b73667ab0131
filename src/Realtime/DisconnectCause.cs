namespace Korvu.Realtime;

public enum DisconnectCause
{
    None,

    /// <summary>The game has closed the connection.</summary>
    DisconnectByClientLogic,

    /// <summary>The connection was lost.</summary>
    ClientTimeout,

    /// <summary>The server could not resume a lost connection.</summary>
    ServerTimeout,

    /// <summary>The server is full.</summary>
    MaxCcuReached,

    /// <summary>The game could not connect to the server.</summary>
    ExceptionOnConnect,

    /// <summary>The server has closed the connection.</summary>
    DisconnectByServerLogic,
}
