namespace Korvu.Game.Creatures;

/// <summary>The parts of the game that show a Korvu. <c>Editor</c> is currently unused.</summary>
public enum KorvuAreas { MainMenu = 0, Armory = 1, PreBattle = 2, InGame = 3, PostBattle = 4, Editor = 5 }
