namespace Korvu.Game.Tests.Backend;

/// <summary>The faults that can occur between the game and its server.</summary>
public enum Fault
{
    None,

    /// <summary>The connection breaks before the server has received anything.</summary>
    Unreachable,

    /// <summary>The server has done the work, but its answer is lost.</summary>
    AnswerLost,

    Refused,
    Full,

    /// <summary>Another program answers with text that the game does not understand.</summary>
    NoSense,
    Empty,
    Null,
    Slow,
}
