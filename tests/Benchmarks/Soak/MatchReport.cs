using Korvu.Game.Tests.Battle;

namespace Korvu.Benchmarks.Soak;

/// <summary>What one device has recorded in a match.</summary>
/// <param name="RefereeSteps">Empty if the referee ran on the other device.</param>
/// <param name="Script">The recorded match for the `again` command, or null if it could not be recorded here.</param>
sealed record MatchReport(
    MatchLog.Steps ShownSteps, MatchLog.Steps RefereeSteps, List<string> ReceivedMessages, string? Script);
