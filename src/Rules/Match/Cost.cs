namespace Korvu.Gameplay;

/// <summary>The base class for the costs of a card.</summary>
public abstract class Cost;
