namespace Korvu.Gameplay;

/// <summary>
/// The screen of a match. Methods that return an <c>object</c> start an animation, and a routine can yield this object
/// to wait for the end of the animation.
/// </summary>
public interface IBattleScreen
{
    void StartGameSetup() { }

    /// <summary>Forgets the previous match's animations, so that the new match does not wait for them.</summary>
    void ResetAnimations() { }

    /// <summary>Also sets the player's <c>avatar</c> and <c>powerHolder</c>.</summary>
    void SetUpHero(PlayerInfo player, bool isLocal) { }

    void OnStartGame(int playerPhotonID, int opponentPhotonID) { }

    /// <summary>Tells each hero and each power which player it belongs to.</summary>
    void SetPlayerData(PlayerInfo local, PlayerInfo opponent) { }

    void StartTurn(StartTurnMessage message) { }

    /// <summary>The screen must no longer let the player act.</summary>
    void OnMatchDecided() { }

    void ShowResult(PlayerInfo winner, PlayerInfo loser) { }

    /// <summary>Called before the screen is removed.</summary>
    void OnEndGame() { }

    void UpdateHighlightStates() { }

    void AddTurnAction(TurnHistoryManager.ActionType type, int photonViewID, CardID usedCardID,
        CardID otherCardID, bool korvPowerUsed)
    { }

    /// <param name="card">Null for the effect of a power.</param>
    void BeginEffectInHistory(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) { }

    void EndEffectInHistory() { }

    void SetPlayerCardBacks(int id) { }
    void SetOpponentCardBacks(int id) { }

    void AddCardToHand(RuntimeCard card) { }

    /// <summary>Shows a drawn card for which the hand has no place.</summary>
    void ShowOverdrawnCard(RuntimeCard card) { }

    void AddCardToOpponentHand() { }

    void AddCreatureToPlayerBoard(RuntimeCard card, ICardView view) { }

    void AddCreatureToOpponentBoard(RuntimeCard card) { }

    /// <summary>Adds the fighter to the local player's board.</summary>
    void CreateCreatureFromEffect(RuntimeCard card) { }

    ICardView? SpawnOpponentSpellCard(RuntimeCard card, CardTypesEnum type) => null;

    void MoveToGraveyard(IBoardCreature creature, bool isLocal) { }

    void DisableInput(ICardView view) { }

    /// <summary>Returns a card to the hand because it could not be played.</summary>
    void ReturnToHand(ICardView view) { }

    void CancelDragAndTargeting() { }

    void Remove(ICardView view) { }
    Vector3 GetPosition(ICardView view) => default;

    /// <param name="isBottom">True for the local player's hand.</param>
    void RearrangeHand(bool isBottom) { }

    object? RearrageBoard(bool isBottom) => null;

    /// <summary>Shows the played cards that wait for earlier actions to end.</summary>
    void TargetingCardPlayedQueue() { }

    /// <summary>Moves a played card from the hand to the table.</summary>
    object? Played(ICardView view) => null;

    /// <summary>Moves a played or discarded card out of the opponent's hand.</summary>
    object? OpponentDragOut(ICardView view, RuntimeCard card) => null;

    /// <summary>The time to move the opponent's played card out of the hand, and to read the card.</summary>
    float GetSecondsToShowCard(RuntimeCard card) => 0;

    float PauseSecondsAfterFighterAbility => 0;

    object? Death(ICardView view) => null;

    object? ShowAttackTarget(IBoardCreature attacker, IBoardCreature target) => null;

    /// <summary>
    /// Calls <paramref name="onHit"/> when the attack hits, or at the latest at the end of the animation.
    /// </summary>
    object? Attacking(IBoardCreature attacker, IBoardCreature target, Action onHit)
    {
        onHit();
        return null;
    }

    object? ActivatePowerAnimation(PlayerInfo player, RuntimePower power, Action onHit, TargetData target)
    {
        onHit();
        return null;
    }

    float OpponentFighterArrivalSeconds => 0;

    void EmitFX(
        string name, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 offsetFromParent)
    { }
    void ShootProjectileFromCard(Vector3 shooterPosition, Vector3 targetPosition, RuntimeCard card) { }

    /// <summary>Shows that a player had to draw from an empty deck.</summary>
    void FailedToDrawCard(bool isPlayer, int currentFatigueCount) { }

    /// <summary>Shows an emote of the opponent.</summary>
    void PlayEmote(int emoteId) { }

    void PauseGame(bool value) { }

    /// <summary>While this is true, the tutorial deals all cards and the rules draw none.</summary>
    bool ftueBlockDrawingCards => false;

    Action? TurnNearlyOver => null;
    Action? EndTurnRequested => null;
    Action<bool>? EnableEndTurnButtonAction => null;
    Action<string>? SetOpponentNameAction => null;
    Action<int>? SetPlayerHealthAction => null;
    Action<int>? SetOpponentHealthAction => null;
    Action<Stat>? SetPlayerManaAction => null;
    Action<Stat>? SetOpponentManaAction => null;
    Action<int>? SetPlayerArmorAction => null;
    Action<int>? SetOpponentArmorAction => null;
    Action<int>? SetPlayerHandCardsCountAction => null;
    Action<int>? SetOpponentHandCardsCountAction => null;
    Action<int>? SetPlayerGraveyardCardsCountAction => null;
    Action<int>? SetOpponentGraveyardCardsCountAction => null;
    Action<int>? SetPlayerDeckCardsCountAction => null;
    Action<int>? SetOpponentDeckCardsCountAction => null;
}
