namespace Korvu.Gameplay;

/// <summary>What playing a card takes.</summary>
public abstract class Cost;
