namespace Korvu.Game.Creatures;

/// <summary>The places in the game where creatures are shown.</summary>
public enum KorvuAreas { MainMenu = 0, Armory = 1, PreBattle = 2, InGame = 3, PostBattle = 4, Editor = 5 }
