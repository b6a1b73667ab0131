namespace Korvu.Game.Screens.Decks;

/// <summary>An area on which tiles can be dropped.</summary>
public sealed class DeckBuilding_DropZone : Component;
