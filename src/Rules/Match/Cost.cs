namespace Korvu.Gameplay;

/// <summary>What a player pays for playing a card.</summary>
public abstract class Cost;
