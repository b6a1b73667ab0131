namespace Korvu.Realtime;

public enum DisconnectCause
{
    None,

    /// <summary>The game asked for it.</summary>
    DisconnectByClientLogic,

    /// <summary>The server has not been heard of for too long.</summary>
    ClientTimeout,

    /// <summary>The server waited too long and gave the seat away.</summary>
    ServerTimeout,

    /// <summary>As many players as the server takes are there already.</summary>
    MaxCcuReached,

    /// <summary>There is no server at the address.</summary>
    ExceptionOnConnect,

    /// <summary>The server ended the connection, as it does when it shuts down.</summary>
    DisconnectByServerLogic,
}
