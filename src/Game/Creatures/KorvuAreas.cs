namespace Korvu.Game.Creatures;

/// <summary>Where in the game a creature is shown.</summary>
public enum KorvuAreas { MainMenu = 0, Armory = 1, PreBattle = 2, InGame = 3, PostBattle = 4, Editor = 5 }
