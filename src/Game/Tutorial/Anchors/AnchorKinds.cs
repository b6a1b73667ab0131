// Anchors are the places to which the tutorial can point.
namespace Korvu.Game.Tutorial.Anchors;

public enum AnchorType { MatchUI = 0, Card = 1, KorvCreation = 2, MainMenu = 3 }

public enum MatchAnchors
{
    PlayerDeck = 0,
    EndTurnButton = 1,

    /// <summary>The mana, which players know as bark power.</summary>
    PlayerBark = 2,

    PlayerHealth = 3,
    PlayerArmour = 4,
    PlayerWeapon = 5,
    PlayerPower = 6,
    OpponentBark = 7,
    OpponentHealth = 8,
    OpponentArmour = 9,
    OpponentWeapon = 10,
    OpponentPower = 11,
    PreviewCardLeft = 12,
    PreviewCardRight = 13,
    PreviewCardTop = 14,
    PreviewCardCenter = 15,
    PreviewCardContent = 16,
    PreviewCardImage = 17,
    PreviewCardCost = 18,
    PreviewCardAttack = 19,
    PreviewCardStamina = 20,
    PlayerKorvu = 21,
    OpponentKorvu = 22,
}

public enum CardAnchors { CardLeft = 0, CardRight = 1, CardTop = 2, CardCenter = 3, CardContent = 4, CardImage = 5 }

public enum KorvCreationAnchors
{
    TraitButton = 0, DisciplineButton = 1, PowersPageNextButton = 2,
    DisciplineSelectNextButton = 3, Traits = 4, Powers = 5
}

public enum MainMenuAnchors
{
    GameModesWindow = 0, DeckSelectionButton = 1, DecksNavButton = 2, KavomariNavButton = 3,
    FirstChest = 4, Kavomari = 5
}

/// <summary>Whether an anchor is on a canvas or in the 3D arena.</summary>
public enum AnchorReplicationSpace { Screen = 0, World = 1 }
