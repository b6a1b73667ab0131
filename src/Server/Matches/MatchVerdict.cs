namespace Korvu.Server.Matches;

/// <summary>The result of a match for one player. A void match does not count as won or lost.</summary>
public enum MatchVerdict { Lost, Won, Void }
