namespace Korvu.Gameplay;

/// <summary>
/// Everything that a match needs from its screen. The screen makes no decisions: the match continues even if an
/// animation fails, and methods without an implementation simply show nothing.
/// </summary>
public interface IBattleScreen
{
    // The match

    void StartGameSetup() { }

    /// <summary>Resets all information about running animations.</summary>
    void ClearAnimations() { }

    /// <summary>Gives a new player a hero, a power button and the model of the creature.</summary>
    void SetUpHero(PlayerInfo player, bool isLocal) { }

    void OnStartGame(int playerPhotonID, int opponentPhotonID) { }

    /// <summary>Connects the heroes and power buttons with their players. The local player comes first.</summary>
    void BindPlayers(PlayerInfo local, PlayerInfo opponent) { }

    void StartTurn(StartTurnMessage message) { }

    /// <summary>Cancels everything that the player is doing with cards.</summary>
    void EndInput() { }

    /// <summary>Shows the creature of the winner cheering, and the creature of the loser falling.</summary>
    void ShowResult(PlayerInfo winner, PlayerInfo loser) { }

    /// <summary>Called when the player leaves the match.</summary>
    void OnEndGame() { }

    void UpdateHighlightStates() { }

    void AddTurnAction(TurnHistoryManager.ActionType type, int photonViewID, CardID usedCardID,
        CardID otherCardID, bool korvPowerUsed)
    { }

    /// <summary>Called when the effect of a card or a power begins. For a power, the card is null.</summary>
    void BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) { }

    /// <summary>Called when the latest effect ends.</summary>
    void EndEffect() { }

    // Creates views. The implementation adds them to the lists of the player.

    void SetPlayerCardBacks(int id) { }
    void SetOpponentCardBacks(int id) { }

    /// <summary>The local player has drawn a card. A card that is marked for death is burned.</summary>
    void AddCardToHand(RuntimeCard card) { }

    /// <summary>The opponent has drawn a card.</summary>
    void AddCardToOpponentHand() { }

    /// <summary>Replaces a played card by its fighter.</summary>
    void AddCreatureToPlayerBoard(RuntimeCard card, ICardView played) { }

    void AddCreatureToOpponentBoard(RuntimeCard card) { }
    void CreateCreatureFromEffect(RuntimeCard card) { }

    /// <summary>Shows a weapon or a spell that the opponent has played.</summary>
    ICardView? SpawnOpponentSpellCard(RuntimeCard card, CardTypesEnum type) => null;

    void MoveToGraveyard(IBoardCreature creature, bool isLocal) { }

    /// <summary>Disables input for a played spell or weapon.</summary>
    void DisableInput(ICardView view) { }

    /// <summary>Returns a card to the hand because it could not be played.</summary>
    void ReturnToHand(ICardView view) { }

    /// <summary>
    /// Called at the end of the turn. Returns a fighter that is still waiting for a target to the hand, and completes
    /// spells in progress.
    /// </summary>
    void ReturnUnplayedCards() { }

    void Remove(ICardView view) { }
    Vector3 GetPosition(ICardView view) => default;

    // Animations. The result can be yielded to wait for the end of the animation.

    void RearrangeHand(bool isBottom) { }
    object? RearrageBoard(bool isBottom) => null;

    /// <summary>Moves the cards that are waiting in the queue closer together.</summary>
    void TargetingCardPlayedQueue() { }

    object? Played(ICardView view) => null;

    /// <summary>Moves a card out of the opponent's hand. The front is only shown if the card is played.</summary>
    object? OpponentDragOut(ICardView view, RuntimeCard card) => null;

    /// <summary>The time that the player needs to read a card of the opponent, in seconds.</summary>
    float GetReadingTime(RuntimeCard card) => 0;

    /// <summary>
    /// The time that the player needs to see the first ability of an opponent's new fighter, in seconds.
    /// </summary>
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

    /// <summary>
    /// The time in seconds from the moment when the opponent takes a fighter out of the hand until it stands on the
    /// board.
    /// </summary>
    float OpponentFighterTime => 0;

    // Effects that the rules request.

    void EmitFX(string name, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 followOffset) { }
    void ShootProjectileFromCard(Vector3 shooter, Vector3 target, RuntimeCard card) { }

    // Callbacks for the HUD.

    /// <summary>The tutorial deals all cards itself.</summary>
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

    /// <summary>Shows that a deck is empty. The damage has already been dealt.</summary>
    void FailedToDrawCard(bool isPlayer, int currentFatigueCount) { }

    void PlayEmote(int emoteId) { }
    void PauseGame(bool value) { }
}
