namespace Korvu.Game.Tests.Backend;

/// <summary>Faults that can occur between the game and its server.</summary>
public enum Fault
{
    None,

    /// <summary>The connection breaks before the server receives the call.</summary>
    Unreachable,

    /// <summary>The server carries out the call, but the answer is lost.</summary>
    AnswerLost,

    Refused,
    ServerFull,

    /// <summary>The answer is not from the game's server and cannot be read.</summary>
    InvalidAnswer,
    EmptyAnswer,
    NullAnswer,
    Slow,
}
