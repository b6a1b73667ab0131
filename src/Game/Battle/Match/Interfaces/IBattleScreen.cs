namespace Korvu.Gameplay;

/// <summary>
/// Everything that a match asks its screen to show. Methods that return an <c>object</c> start an animation: a routine
/// can yield this object to wait for the end.
/// </summary>
public interface IBattleScreen
{
    void StartGameSetup() { }

    /// <summary>Forgets the animations of the previous match.</summary>
    void ClearAnimations() { }

    /// <summary>Shows the hero of a new player, and sets the player's <c>avatar</c> and <c>powerHolder</c>.</summary>
    void SetUpHero(PlayerInfo player, bool isLocal) { }

    void OnStartGame(int playerPhotonID, int opponentPhotonID) { }

    /// <summary>From now on, both heroes and power buttons show the state of their players.</summary>
    void BindPlayers(PlayerInfo local, PlayerInfo opponent) { }

    void StartTurn(StartTurnMessage message) { }

    /// <summary>Called when the match is decided. The player can no longer do anything.</summary>
    void EndInput() { }

    /// <summary>Shows the winner's hero cheering and the loser's hero falling.</summary>
    void ShowResult(PlayerInfo winner, PlayerInfo loser) { }

    /// <summary>Called before the screen is removed.</summary>
    void OnEndGame() { }

    void UpdateHighlightStates() { }

    void AddTurnAction(TurnHistoryManager.ActionType type, int photonViewID, CardID usedCardID,
        CardID otherCardID, bool korvPowerUsed)
    { }

    /// <summary>Called when the effect of a card or a power begins. For a power, the card is null.</summary>
    void BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) { }

    /// <summary>Called when the effect that began last has ended.</summary>
    void EndEffect() { }

    void SetPlayerCardBacks(int id) { }
    void SetOpponentCardBacks(int id) { }

    /// <summary>Shows a card that the local player has drawn. If the hand is full, the card is discarded.</summary>
    void AddCardToHand(RuntimeCard card) { }

    /// <summary>Adds a face-down card to the opponent's hand.</summary>
    void AddCardToOpponentHand() { }

    /// <summary>Replaces the played card by a fighter on the local player's board.</summary>
    void AddCreatureToPlayerBoard(RuntimeCard card, ICardView playedCard) { }

    void AddCreatureToOpponentBoard(RuntimeCard card) { }

    /// <summary>Adds a fighter that an ability has created to the local player's board.</summary>
    void CreateCreatureFromEffect(RuntimeCard card) { }

    /// <summary>Shows a weapon or a spell that the opponent has played.</summary>
    ICardView? SpawnOpponentSpellCard(RuntimeCard card, CardTypesEnum type) => null;

    void MoveToGraveyard(IBoardCreature creature, bool isLocal) { }

    void DisableInput(ICardView view) { }

    /// <summary>Called when a card could not be played.</summary>
    void ReturnToHand(ICardView view) { }

    /// <summary>Called at the end of the turn. Cards that still need a target return to the hand.</summary>
    void ReturnUnplayedCards() { }

    void Remove(ICardView view) { }
    Vector3 GetPosition(ICardView view) => default;

    /// <param name="isBottom">Whether it is the hand of the local player.</param>
    void RearrangeHand(bool isBottom) { }

    /// <param name="isBottom">Whether it is the local player's side of the board.</param>
    object? RearrageBoard(bool isBottom) => null;

    /// <summary>Shows the played cards that have to wait until earlier actions have ended.</summary>
    void TargetingCardPlayedQueue() { }

    /// <summary>Moves a played card from the hand to the table.</summary>
    object? Played(ICardView view) => null;

    /// <summary>Moves a card out of the opponent's hand. Only a played card turns face up.</summary>
    object? OpponentDragOut(ICardView view, RuntimeCard card) => null;

    /// <summary>How long the player needs to read a card that the opponent has played, in seconds.</summary>
    float GetReadingTime(RuntimeCard card) => 0;

    /// <summary>How long it takes to see the first ability of the opponent's new fighter, in seconds.</summary>
    float FirstAbilityTime => 0;

    object? Death(ICardView view) => null;

    /// <summary>Shows which target the opponent is about to attack.</summary>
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

    /// <summary>How long a fighter of the opponent moves from the hand to the board, in seconds.</summary>
    float FighterArrivalTime => 0;

    void EmitFX(string name, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 followOffset) { }
    void ShootProjectileFromCard(Vector3 shooter, Vector3 target, RuntimeCard card) { }

    /// <summary>Shows that a player had to draw from an empty deck.</summary>
    void FailedToDrawCard(bool isPlayer, int currentFatigueCount) { }

    /// <summary>Shows an emote of the opponent.</summary>
    void PlayEmote(int emoteId) { }

    void PauseGame(bool value) { }

    /// <summary>Whether the tutorial deals all cards, so that the rules draw none.</summary>
    bool ftueBlockDrawingCards => false;

    // Callbacks of the HUD. They are null while the HUD is hidden.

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
