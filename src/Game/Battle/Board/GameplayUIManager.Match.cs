using Korvu.FX;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Gameplay;

// The match calls these methods through IBattleScreen.
public sealed partial class GameplayUIManager
{
    const float SecondsFromCardArrivalToFighter = 0.4f;

    internal Vector3 BoardCenter => (playerBoard.Position + opponentBoard.Position) / 2;

    public float OpponentFighterArrivalSeconds =>
        AnimationSettings.OpponentDragOut.timeToMove + SecondsFromCardArrivalToFighter;

    float IBattleScreen.PauseSecondsAfterFighterAbility => 1.3f;

    void IBattleScreen.ResetAnimations() => CardAnimation.ClearDictionary();

    void IBattleScreen.SetUpHero(PlayerInfo player, bool isLocal)
    {
        var hero = isLocal ? playerPlinthTarget : opponentPlinthTarget;
        (player.avatar, player.powerHolder) = (hero, isLocal ? playerPowerHolder : opponentPowerHolder);
        if (player.korvuData is { } appearance)
            BuildHero(appearance).Forget();

        async Task BuildHero(Korvu_LocalData appearance)
        {
            await TraitMeshes.PrepareFor(appearance);
            if (hero.IsAlive())
                hero.korvuController.KorvuBuilderManager.BuildFullKorvu(appearance, force: false);
        }
    }

    void IBattleScreen.SetPlayerData(PlayerInfo local, PlayerInfo opponent)
    {
        playerPlinthTarget.SetPlayerData(local);
        opponentPlinthTarget.SetPlayerData(opponent);
        playerPowerHolder.SetPlayerData(local);
        opponentPowerHolder.SetPlayerData(opponent);
    }

    void IBattleScreen.OnMatchDecided()
    {
        MatchDecided?.Invoke();
        StopDraggingAndPreviews();
        inputEnabled = false;
        if (ResignPopupOpen)
            CloseResignPopup();
    }

    void IBattleScreen.ShowResult(PlayerInfo winner, PlayerInfo loser)
    {
        turnHistoryManager.RecordChanges();
        MatchEndAnimation.Show(winner.avatar as PlayerAvatar, loser.avatar as PlayerAvatar);
    }

    void IBattleScreen.OnEndGame() => EndGameSetup();

    void IBattleScreen.AddCardToHand(RuntimeCard card) => AddCardToHand(card);

    // AddCardToHand also shows cards for which the hand has no place.
    void IBattleScreen.ShowOverdrawnCard(RuntimeCard card) => AddCardToHand(card);

    void IBattleScreen.AddCreatureToPlayerBoard(RuntimeCard card, ICardView playedCard) =>
        AddCreatureToPlayerBoard(card, playedCard is CardView view && view.IsAlive() ? view.Object : playerSpellPivot);

    ICardView? IBattleScreen.SpawnOpponentSpellCard(RuntimeCard card, CardTypesEnum type) =>
        SpawnOpponentSpellCard(card, type);

    void IBattleScreen.MoveToGraveyard(IBoardCreature fighter, bool isLocal)
    {
        if (fighter is BoardCreature view && view.IsAlive())
            MoveToGraveyard(view, isLocal);
    }

    void IBattleScreen.DisableInput(ICardView view)
    {
        if (GetObject(view) is not { } cardObject)
            return;
        cardObject.SetTouchable(false);
        cardObject.Get<BoardSpell>()?.Destroy();
    }

    void IBattleScreen.ReturnToHand(ICardView view)
    {
        if (GetObject(view) is not { } cardObject)
            return;
        if (currentSelectedCard == cardObject)
            currentSelectedCard = null;
        cardObject.SetActive(true);
        cardObject.SetParent(playerHandPivot);
        cardObject.SetTouchable(true);
        CardAnimation.RearrangeHand(isBottom: true);
        CardAnimation.RearrangeHand(isBottom: false);
        CardAnimation.RearrageBoard(_onCompleteCallback: null, _isBottom: true, _waitForOtherAnimations: true,
            _newCard: null, _mouseX: 0, updatePlacementIndexes: true);
        UpdateHighlightStates();
    }

    void IBattleScreen.CancelDragAndTargeting()
    {
        currentTargetArrow.NullIfDestroyed()?.Object.Destroy();
        if (interactionHandler.GetCursorState() is not (CursorState.Idle or CursorState.HandPreview))
            interactionHandler.SetCursorState(CursorState.Idle);
    }

    float IBattleScreen.GetSecondsToShowCard(RuntimeCard card) =>
        AnimationSettings.OpponentDragOut.timeToMove + CardAnimation.GetReadingTime(card);

    void IBattleScreen.Remove(ICardView view) => GetObject(view)?.Destroy();

    Vector3 IBattleScreen.GetPosition(ICardView view) => GetObject(view)?.Position ?? Vector3.Zero;

    void IBattleScreen.RearrangeHand(bool isBottom) => CardAnimation.RearrangeHand(isBottom);

    object? IBattleScreen.RearrageBoard(bool isBottom) =>
        CardAnimation.RearrageBoard(_onCompleteCallback: null, isBottom, _waitForOtherAnimations: true, _newCard: null,
            _mouseX: 0, updatePlacementIndexes: true);

    void IBattleScreen.TargetingCardPlayedQueue() => CardAnimation.TargetingCardPlayedQueue();

    object? IBattleScreen.Played(ICardView view) =>
        view is CardView card && card.IsAlive() ? CardAnimation.Played(card, _onCompleteCallback: null) : null;

    object? IBattleScreen.OpponentDragOut(ICardView view, RuntimeCard card) =>
        GetObject(view) is { } cardObject ? CardAnimation.OpponentDragOut(cardObject, card) : null;

    object? IBattleScreen.Death(ICardView view) =>
        GetObject(view) is { } cardObject
        ? CardAnimation.Death(cardObject, waitForOtherAnimations: false, destroyAfter: true) : null;

    object? IBattleScreen.ActivatePowerAnimation(PlayerInfo player, RuntimePower power,
        Action onHit, TargetData target) =>
        PowerAnimations.ActivatePowerAnimation(player, power, onHit, target);

    void IBattleScreen.EmitFX(string name, Vector3 position, IBoardCreature? parent, Quaternion rotation,
        Vector3 offsetFromParent) =>
        FXService.Instance?.EmitFX(name, parent is null && position == default ? BoardCenter : position,
            (parent as BoardCreature).NullIfDestroyed()?.Object, rotation, _aliveTime: -1, offsetFromParent);

    void IBattleScreen.ShootProjectileFromCard(
        Vector3 shooterPosition, Vector3 targetPosition, RuntimeCard card) =>
        CardAnimation.ShootProjectileFromCard(shooterPosition, targetPosition, card);

    void IBattleScreen.PlayEmote(int emoteId) => World.Find<EmoteManager>()?.PlayEmote(emoteId);

    static SceneObject? GetObject(ICardView view) => (view as Component).NullIfDestroyed()?.Object;
}
