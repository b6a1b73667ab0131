using Korvu.Game.Tests.Battle;

namespace Korvu.Benchmarks.Soak;

/// <summary>How a match went on one device.</summary>
sealed record MatchReport(MatchLog.Steps Shown, MatchLog.Steps Referee, List<string> Heard, string? Record);
