namespace Korvu.Server.Matches;

/// <summary>How a match went for one player. Contested: both said that they won.</summary>
public enum MatchVerdict { Lost, Won, Contested }
