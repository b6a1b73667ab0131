namespace Korvu.Gameplay;

/// <summary>The base of all costs of a card.</summary>
public abstract class Cost;
