namespace Korvu.Gameplay;

// What the HUD listens to while it is on. Where nobody listens, nothing happens.
public sealed partial class GameplayUIManager
{
    public Action<bool>? blockEndTurnButton, ftueLockEndTurnButton;

    /// <summary>Whether the player can do no more in his turn.</summary>
    public Action<bool>? NoTurnsLeftAction;
    public Action<RuntimeCard>? ShowPreviewCard;

    /// <summary>Takes what is to happen once the preview has gone, if anything.</summary>
    public Action<Action?>? HidePreviewCard;
    public Action<bool>? ToggleEndTurnVisiblity;
    public Action<RuntimePower>? ShowPreviewPower;
    public Action<Action?>? HidePreviewPower;
    public Action? TurnActionAdded;

    /// <summary>Tells what nobody has asked for.</summary>
    internal Action<LocID>? Announce;

    /// <summary>The players' last moment on the table belongs to them: nothing lies over it.</summary>
    internal Action? MatchDecided;

    /// <summary>The HUD places itself over the board, and the hands under itself.</summary>
    public Action? AlignUI;
    public Action<bool>? DebugPauseMenu;
    public Action? SetSelectTargetTextPosition, HideSelectTargetTextPosition, CheckAvailableMoves;
    public Action<int>? StartTurnAction;

    /// <summary>Takes whether it can be used now, and whether it has not been used in this turn.</summary>
    public Action<bool, bool>? SetPlayerPowerUsable;
    public Action<bool>? SetPlayerPowerSelected, SetOpponentPowerSelected, SetOpponentPowerUsable;
    public Action<int>? SetPlayerPowerAction, SetOpponentPowerAction;

    /// <summary>Take attack and durability.</summary>
    public Action<int, int>? SetPlayerWeaponAction, SetOpponentWeaponAction;

    /// <summary>Take how often there was nothing to draw.</summary>
    public Action<int>? PlayerFailedToDrawCardAction, OpponentFailedToDrawCardAction;
    public Action<string>? SetDeckSelectedNameAction;
    public Action<Game.PlayerData.KorvuAppearance>? SetPlayerAppearanceAction, SetOpponentAppearanceAction;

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
}
