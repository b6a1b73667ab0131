namespace Korvu.Game.Creatures;

/// <summary>The groups of a Korvu's meshes.</summary>
public enum KorvuRenders { Body = 0, Eyes = 1, All = 2 }
