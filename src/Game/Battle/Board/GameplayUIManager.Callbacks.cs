namespace Korvu.Gameplay;

// The HUD (PNL_GameplayUI) sets these callbacks when it opens.
public sealed partial class GameplayUIManager
{
    /// <summary>The preview closes at once, or at the player's next tap if onNextTap is set.</summary>
    public delegate void PreviewHider(Action? onNextTap = null);

    public Action<bool>? blockEndTurnButton, ftueLockEndTurnButton;

    /// <summary>Receives true if the player can do nothing more in this turn.</summary>
    public Action<bool>? NoTurnsLeftAction;
    public Action<bool>? ToggleEndTurnVisiblity;
    public Action<RuntimeCard>? ShowPreviewCard;
    public Action<RuntimePower>? ShowPreviewPower;

    public PreviewHider? HidePreviewCard, HidePreviewPower;
    public Action? TurnActionAdded;
    internal Action<LocID>? Announce;
    internal Action? MatchDecided;

    /// <summary>Shows the HUD and aligns it with the board.</summary>
    public Action? AlignUI;
    public Action<bool>? DebugPauseMenu;

    /// <summary>Show and hide the request to select a target.</summary>
    public Action? SetSelectTargetTextPosition, HideSelectTargetTextPosition;

    /// <summary>Receives the id of the player whose turn starts.</summary>
    public Action<int>? StartTurnAction;

    /// <summary>Receives whether the power can be used now, and whether it is still unused in this turn.</summary>
    public Action<bool, bool>? SetPlayerPowerUsable;
    public Action<bool>? SetPlayerPowerSelected, SetOpponentPowerSelected, SetOpponentPowerUsable;

    /// <summary>Receive how much mana the power costs.</summary>
    public Action<int>? SetPlayerPowerAction, SetOpponentPowerAction;

    /// <summary>Receive the attack and the durability of a weapon.</summary>
    public Action<int, int>? SetPlayerWeaponAction, SetOpponentWeaponAction;

    /// <summary>Receive how often a player has tried to draw from an empty deck.</summary>
    public Action<int>? PlayerFailedToDrawCardAction, OpponentFailedToDrawCardAction;

    public Action? TurnNearlyOver { get; set; }
    public Action? EndTurnRequested { get; set; }
    public Action<bool>? EnableEndTurnButtonAction { get; set; }
    public Action<string>? SetOpponentNameAction { get; set; }
    public Action<int>? SetPlayerHealthAction { get; set; }
    public Action<int>? SetOpponentHealthAction { get; set; }
    public Action<Stat>? SetPlayerManaAction { get; set; }
    public Action<Stat>? SetOpponentManaAction { get; set; }
    public Action<int>? SetPlayerArmorAction { get; set; }
    public Action<int>? SetOpponentArmorAction { get; set; }
    public Action<int>? SetPlayerHandCardsCountAction { get; set; }
    public Action<int>? SetOpponentHandCardsCountAction { get; set; }
    public Action<int>? SetPlayerGraveyardCardsCountAction { get; set; }
    public Action<int>? SetOpponentGraveyardCardsCountAction { get; set; }
    public Action<int>? SetPlayerDeckCardsCountAction { get; set; }
    public Action<int>? SetOpponentDeckCardsCountAction { get; set; }

    public Action? CheckAvailableMoves;
    public Action<string>? SetDeckSelectedNameAction;
    public Action<Game.PlayerData.KorvuAppearance>? SetPlayerAppearanceAction, SetOpponentAppearanceAction;
}
