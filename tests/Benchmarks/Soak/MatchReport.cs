using Korvu.Game.Tests.Battle;

namespace Korvu.Benchmarks.Soak;

/// <param name="RefereeStates">Empty if another device was the referee.</param>
/// <param name="RecordedMatchJson">For the `again` command. Null if this device could not record the match.</param>
sealed record MatchReport(
    MatchLog.StatesByPlayer ShownStates, MatchLog.StatesByPlayer RefereeStates,
    List<string> ReceivedMessages, string? RecordedMatchJson, bool LostWithLifeLeft);
