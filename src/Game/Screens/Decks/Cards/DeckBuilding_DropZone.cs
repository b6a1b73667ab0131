namespace Korvu.Game.Screens.Decks;

/// <summary>An area of the deck builder where the player can drop a dragged card, power or card back.</summary>
public sealed class DeckBuilding_DropZone : Component;
