using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Gameplay;

/// <summary>The battle as the player sees it, with both boards and hands.</summary>
public sealed partial class GameplayUIManager : Component, IBattleScreen
{
    public uint defaultLayer, cardsLayer;
    public Template creatureCardViewPrefab = null!, spellCardViewPrefab = null!, opponentCardPrefab = null!,
        boardCreaturePrefab = null!;

    /// <summary>The <see cref="TargetingArrow.curveAmount"/> of all targeting arrows.</summary>
    public float curveAmount = 10;
    public Template lineArrowPrefab = null!, spellTargetingArrowPrefab = null!, fightTargetingArrowPrefab = null!;

    /// <summary>Targeting arrows stay between these corners.</summary>
    public SceneObject topRightClamp = null!, bottomLeftClamp = null!;

    /// <summary>Where a drawn card is shown before it moves to the hand.</summary>
    public SceneObject cardPreviewPoint = null!;

    public SceneObject playerHandPivot = null!, playerBoard = null!, playerGraveyard = null!, playerWeaponSlot = null!,
        playerSpellPivot = null!, playerDeck = null!;
    public Vector3 playerHandLeftExtent, playerHandRightExtent;
    public float enlargedCardRightLimit = 4.8f;

    /// <summary>The player's hero.</summary>
    public PlayerAvatar playerPlinthTarget = null!;
    public List<MeshRenderer> playerDeckRenderers = [];
    public Material playerCardBackMaterialInstanced = null!;
    public KavomariPowerHolder playerPowerHolder = null!;

    public SceneObject opponentHandPivot = null!, opponentBoard = null!, opponentGraveyard = null!,
        opponentWeaponSlot = null!, opponentSpellPivot = null!,
        opponentDeck = null!;
    public Vector3 opponentHandLeftExtent, opponentHandRightExtent;

    public PlayerAvatar opponentPlinthTarget = null!;
    public List<MeshRenderer> opponentDeckRenderers = [];
    public Material opponentCardBackMaterialInstanced = null!;
    public KavomariPowerHolder opponentPowerHolder = null!;

    public SceneObject opponentDragPoint = null!;

    /// <summary>A strong and a weak glow on the board.</summary>
    public SceneObject highlightArenaMesh100 = null!, highlightArenaMesh50 = null!;

    public TurnHistoryManager turnHistoryManager = null!;
    public InteractionHandler interactionHandler = null!;

    public UIPanelService? uiPanelService;

    /// <summary>The arrowhead, which all targeting arrows share.</summary>
    public SceneObject lineArrow = null!;

    public TargetingArrow? currentTargetArrow;

    /// <summary>Currently never read.</summary>
    public SceneObject? selectedBoardCreature;

    /// <summary>The index of each hero's pose on the screen that is shown before the match.</summary>
    public int playerStartingPose, opponentStartingPose;

    public List<CardID> startingHandPool = [];

    /// <summary>The instance ids of drawn cards that the player has not seen yet.</summary>
    public List<int> deckDrawPool = [];

    /// <summary>Drawn cards that did not fit into the hand.</summary>
    public List<CardView> deckDeathDrawPool = [];

    public bool playerHandRearrangeCalled, playerHandRearrangeRunning, opponentHandRearrangeCalled,
        opponentHandRearrangeRunning, excessCardAnimationRunning;

    /// <summary>Whether the player is selecting a target for a fighter, a hero or a power.</summary>
    public bool boardTargeting;

    public bool ftueBlockPlayingHandCards, ftueBlockAttackingWithBoardCreatures, ftueBlockAttackingWithKorvuPower,
        ftueBlockAttackingWithWeapon;
    public List<int> ftueBlockedHandCardIDs = [];

    public bool ResignPopupOpen { get; set; }

    public bool ftueBlockDrawingCards { get; set; }

    public bool tutorialShowsCard { get; set; }

    public bool inputEnabled { get => field && !tutorialShowsCard; set; } = true;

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
        turnHistoryManager.OnChanged = () => TurnActionAdded?.Invoke();
        AlignUI?.Invoke();
    }

    public void StartTurn(StartTurnMessage msg)
    {
        selectedBoardCreature = null;
        CardAnimation.LetOpponentCardDisappear();
        turnHistoryManager.OnTurnStarted(msg.activePlayer);
        pointerPositionAtTurnStart = World.Input.PointerPosition;
        StartTurnAction?.Invoke(msg.activePlayer);
    }

    public void EndGameSetup() => turnHistoryManager.OnEndGame();

    public void BlockHandCardIDs(int[] ids) => ftueBlockedHandCardIDs.AddRange(ids);

    public void UnblockAllHandCardIDs() => ftueBlockedHandCardIDs.Clear();

    public void SetPlayerWeaponData(bool active, int attack, int durability) =>
        SetPlayerWeaponAction?.Invoke(attack, durability);

    public void SetOpponentWeaponData(bool active, int attack, int durability) =>
        SetOpponentWeaponAction?.Invoke(attack, durability);

    public void FailedToDrawCard(bool isPlayer, int currentFatigueCount) =>
        (isPlayer ? PlayerFailedToDrawCardAction : OpponentFailedToDrawCardAction)?.Invoke(currentFatigueCount);

    public void PauseGame(bool value) => DebugPauseMenu?.Invoke(value);

    public void AddTurnAction(TurnHistoryManager.ActionType type, int photonViewID, CardID usedCardID,
        CardID otherCardID, bool korvPowerUsed) =>
        turnHistoryManager.AddTurnAction(type, photonViewID, usedCardID, otherCardID, korvPowerUsed);

    public void AddTurnAction(TurnHistoryManager.ActionType type, bool isPlayer, CardID cardID) =>
        turnHistoryManager.AddTurnAction(type, isPlayer, cardID);

    public void BeginEffectInHistory(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) =>
        turnHistoryManager.BeginEffect(card, ability, targets);

    public void EndEffectInHistory() => turnHistoryManager.EndEffect();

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
