namespace Korvu.Game.Tests.Backend;

/// <summary>Faults that can occur between the game and its server.</summary>
public enum Fault
{
    None,
    CallLost,

    /// <summary>The server carries out the call, but the answer is lost.</summary>
    AnswerLost,

    Forbidden,
    ServerFull,

    WifiLoginPage,

    EmptyAnswer,
    JsonNullAnswer,
    Slow,
}
