namespace Korvu.Game.Creatures;

/// <summary>Groups of a creature's surfaces whose look traits can change.</summary>
public enum KorvuRenders { Body = 0, Eyes = 1, All = 2 }
