namespace Korvu.Game.Tests.Backend;

/// <summary>Faults that can occur between the game and its server.</summary>
public enum Fault
{
    None,

    /// <summary>The connection breaks before the server receives the call.</summary>
    Unreachable,

    /// <summary>The server carries out the call, but the answer is lost.</summary>
    AnswerLost,

    Forbidden,
    ServerFull,

    /// <summary>A web page arrives instead of an answer, for example from a public Wi-Fi network.</summary>
    InvalidAnswer,
    EmptyAnswer,

    /// <summary>The answer is the JSON value <c>null</c>.</summary>
    NullAnswer,

    Slow,
}
