namespace Korvu.Game.Tests.Backend;

/// <summary>What can go wrong between the game and its server.</summary>
public enum Fault
{
    None,

    /// <summary>The line breaks before the server has heard anything.</summary>
    Unreachable,

    /// <summary>The server has done its work, and its answer is lost.</summary>
    AnswerLost,

    Refused,
    Full,

    /// <summary>Something else answers, in words of its own.</summary>
    NoSense,
    Empty,
    Null,
    Slow,
}
