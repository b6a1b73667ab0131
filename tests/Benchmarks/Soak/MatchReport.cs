using Korvu.Game.Tests.Battle;

namespace Korvu.Benchmarks.Soak;

/// <param name="RefereeStates">Empty if another device was the referee.</param>
/// <param name="Script">The recorded match, for the `again` command. Null if this device could not record it.</param>
sealed record MatchReport(
    MatchLog.StatesByPlayer ShownStates, MatchLog.StatesByPlayer RefereeStates,
    List<string> ReceivedMessages, string? Script);
