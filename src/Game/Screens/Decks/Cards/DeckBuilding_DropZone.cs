namespace Korvu.Game.Screens.Decks;

/// <summary>Marks where a dragged tile can be let go.</summary>
public sealed class DeckBuilding_DropZone : Component;
