namespace Korvu.Game.Creatures;

/// <summary>Groups of meshes that traits can change.</summary>
public enum KorvuRenders { Body = 0, Eyes = 1, All = 2 }
