namespace Korvu.Realtime;

public enum DisconnectCause
{
    None,

    DisconnectByClientLogic,

    /// <summary>The connection was lost.</summary>
    ClientTimeout,

    /// <summary>The server could not resume a lost connection.</summary>
    ServerTimeout,

    /// <summary>The server is full.</summary>
    MaxCcuReached,

    ExceptionOnConnect,

    DisconnectByServerLogic,
}
