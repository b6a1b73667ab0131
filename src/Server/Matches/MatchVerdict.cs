namespace Korvu.Server.Matches;

/// <summary>How a match between players went for one of them. Void: it counts for nothing.</summary>
public enum MatchVerdict { Lost, Won, Void }
