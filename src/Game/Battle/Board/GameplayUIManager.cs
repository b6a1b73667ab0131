using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Gameplay;

/// <summary>
/// The battle screen: it holds the places and views of both sides, turns the touches on the player's hand into plays, and tells the HUD
/// what it has to show. It decides nothing of the match.
/// </summary>
public sealed partial class GameplayUIManager : Component, IBattleScreen
{
    // Set by the template.
    public uint defaultLayer, cardsLayer;
    public Template creatureCardViewPrefab = null!, spellCardViewPrefab = null!, opponentCardPrefab = null!, boardCreaturePrefab = null!;

    /// <summary>How far arrows rise on their way.</summary>
    public float curveAmount = 10;
    public Template lineArrowPrefab = null!, spellTargetingArrowPrefab = null!, fightTargetingArrowPrefab = null!;
    public SceneObject topRightClamp = null!, bottomLeftClamp = null!;

    /// <summary>Where a drawn card is shown before it joins the hand.</summary>
    public SceneObject cardPreviewPoint = null!;

    public SceneObject playerHandPivot = null!, playerBoard = null!, playerGraveyard = null!, playerWeaponSlot = null!, playerSpellPivot = null!, playerDeck = null!;
    public Vector3 playerHandLeftExtent, playerHandRightExtent;

    /// <summary>Where the room ends in which a card of the hand can be read.</summary>
    public float handReadingEnd = 4.8f;

    public PlayerAvatar playerPlinthTarget = null!;
    public List<MeshRenderer> playerDeckRenderers = [];
    public Material playerCardBackMaterialInstanced = null!;
    public KavomariPowerHolder playerPowerHolder = null!;

    public SceneObject opponentHandPivot = null!, opponentBoard = null!, opponentGraveyard = null!, opponentWeaponSlot = null!, opponentSpellPivot = null!,
        opponentDeck = null!;
    public Vector3 opponentHandLeftExtent, opponentHandRightExtent;
    public PlayerAvatar opponentPlinthTarget = null!;
    public List<MeshRenderer> opponentDeckRenderers = [];
    public Material opponentCardBackMaterialInstanced = null!;
    public KavomariPowerHolder opponentPowerHolder = null!;

    /// <summary>Where an opponent's fighter appears.</summary>
    public SceneObject opponentDragPoint = null!;

    public SceneObject highlightArenaMesh100 = null!, highlightArenaMesh50 = null!;
    public TurnHistoryManager turnHistoryManager = null!;
    public InteractionHandler interactionHandler = null!;

    // The state of the screen.
    public UIPanelService? uiPanelService;
    public SceneObject lineArrow = null!;

    /// <summary>The arrow that is aiming. As long as there is one, nothing is highlighted as usable.</summary>
    public TargetingArrow? currentTargetArrow;

    /// <summary>The fighter, hero or power that has aimed last.</summary>
    public SceneObject? selectedBoardCreature;

    /// <summary>The poses in which the heroes arrive from the screens before.</summary>
    public int playerStartingPose, opponentStartingPose;

    /// <summary>Cards that appear in the hand without being shown first.</summary>
    public List<CardID> startingHandPool = [];

    /// <summary>Cards, by instance, that are still to be shown.</summary>
    public List<int> deckDrawPool = [];

    /// <summary>Cards that did not fit into the hand.</summary>
    public List<CardView> deckDeathDrawPool = [];

    public bool playerHandRearrangeCalled, playerHandRearrangeRunning, overDrawRunning, opponentHandRearrangeCalled, opponentHandRearrangeRunning;

    /// <summary>An arrow starts from the board; fighters then answer to no other touch.</summary>
    public bool boardTargeting;

    // The tutorial's locks.
    public bool ftueBlockPlayingHandCards, ftueBlockAttackingWithBoardCreatures, ftueBlockAttackingWithKorvuPower, ftueBlockAttackingWithWeapon;
    public List<int> ftueBlockedHandCardIDs = [];

    public bool ResignPopupOpen { get; set; }

    public bool ftueBlockDrawingCards { get; set; }

    /// <summary>A lesson is about the large card, which a touch on the table would replace or put away.</summary>
    public bool ftueShowsCard { get; set; }

    public bool inputEnabled { get => field && !ftueShowsCard; set; } = true;

    public IReadOnlyList<TurnHistoryManager.Turn> GetTurnHistory => turnHistoryManager.TurnHistory;

    public int GetTurnHistoryNumberOfActions => turnHistoryManager.GetTotalNumberOfActions();

    static GameState State => GameplayService.gameState;

    static Player? LocalPlayer => State.currentPlayer?.player as Player;

    public void StartGameSetup()
    {
        uiPanelService = Service.TryGet<UIPanelService>();
        lineArrow = lineArrowPrefab.Instantiate(Object, active: false);
        lineArrow.Position = new(0, 10, 0);
        playerPlinthTarget.Object.SetActive(false);
        opponentPlinthTarget.Object.SetActive(false);
    }

    public void OnStartGame(int playerPhotonID, int opponentPhotonID)
    {
        turnHistoryManager.OnStartGame(playerPhotonID, opponentPhotonID);
        turnHistoryManager.OutcomeKnown = () => TurnActionAdded?.Invoke();
        AlignUI?.Invoke();
    }

    public void StartTurn(StartTurnMessage msg)
    {
        selectedBoardCreature = null;
        CardAnimation.CloseOpenCard();
        turnHistoryManager.OnTurnStarted(msg.activePlayer);
        restingPointer = World.Input.PointerPosition;
        StartTurnAction?.Invoke(msg.activePlayer);
    }

    public void EndGameSetup() => turnHistoryManager.OnEndGame();

    public void BlockHandCardIDs(int[] ids) => ftueBlockedHandCardIDs.AddRange(ids);

    public void UnblockAllHandCardIDs() => ftueBlockedHandCardIDs.Clear();

    public void SetPlayerWeaponData(bool active, int attack, int durability) => SetPlayerWeaponAction?.Invoke(attack, durability);

    public void SetOpponentWeaponData(bool active, int attack, int durability) => SetOpponentWeaponAction?.Invoke(attack, durability);

    public void FailedToDrawCard(bool isPlayer, int currentFatigueCount) =>
        (isPlayer ? PlayerFailedToDrawCardAction : OpponentFailedToDrawCardAction)?.Invoke(currentFatigueCount);

    public void PauseGame(bool value) => DebugPauseMenu?.Invoke(value);

    public void AddTurnAction(TurnHistoryManager.ActionType type, int photonViewID, CardID usedCardID, CardID otherCardID, bool korvPowerUsed)
    {
        turnHistoryManager.AddTurnAction(type, photonViewID, usedCardID, otherCardID, korvPowerUsed);
        TurnActionAdded?.Invoke();
    }

    public void AddTurnAction(TurnHistoryManager.ActionType type, bool isPlayer, CardID cardID)
    {
        turnHistoryManager.AddTurnAction(type, isPlayer, cardID);
        TurnActionAdded?.Invoke();
    }

    public void BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets)
    {
        if (turnHistoryManager.BeginEffect(card, ability, targets))
            TurnActionAdded?.Invoke();
    }

    public void EndEffect() => turnHistoryManager.EndEffect();

    public void OpenResignPopup()
    {
        ResignPopupOpen = true;
        uiPanelService?.Show(Game.UI.CardGame_UIPanelIds.ResigningPopup);
        EventManager.Fire(this, new Au_Out());
    }

    void CloseResignPopup()
    {
        ResignPopupOpen = false;
        uiPanelService?.Hide(Game.UI.CardGame_UIPanelIds.ResigningPopup);
    }
}
