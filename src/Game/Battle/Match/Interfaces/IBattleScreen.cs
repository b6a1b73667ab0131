namespace Korvu.Gameplay;

/// <summary>
/// What a match asks of the screen that shows it. Nothing here decides anything: whatever an animation does or fails to do, the
/// match goes on by itself, and a screen without an answer leaves it unseen.
/// </summary>
public interface IBattleScreen
{
    // The match

    void StartGameSetup() { }

    /// <summary>Forgets which views are being animated.</summary>
    void ClearAnimations() { }

    /// <summary>Gives a player who has just come his place at the table: his hero, his power button and his creature's model.</summary>
    void Seat(PlayerInfo player, bool isLocal) { }

    void OnStartGame(int playerPhotonID, int opponentPhotonID) { }

    /// <summary>The heroes and power buttons learn who they belong to, the local player's first.</summary>
    void BindPlayers(PlayerInfo local, PlayerInfo opponent) { }

    void StartTurn(StartTurnMessage message) { }

    /// <summary>The local player's hand lets go of everything and rests.</summary>
    void EndInput() { }

    /// <summary>Lets the winner's creature cheer and the loser's mourn.</summary>
    void ShowResult(PlayerInfo winner, PlayerInfo loser) { }

    /// <summary>The match has been left.</summary>
    void OnEndGame() { }

    void UpdateHighlightStates() { }

    void AddTurnAction(TurnHistoryManager.ActionType type, int photonViewID, CardID usedCardID, CardID otherCardID, bool korvPowerUsed) { }

    /// <summary>A card's effect begins, or that of a creature's power, which has no card.</summary>
    void BeginEffect(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) { }

    /// <summary>The effect that began last is over.</summary>
    void EndEffect() { }

    // The views. Whoever makes one for a card adds it to the player's lists.

    void SetPlayerCardBacks(int id) { }
    void SetOpponentCardBacks(int id) { }

    /// <summary>A card comes from the local player's deck; one marked for death burns.</summary>
    void AddCardToHand(RuntimeCard card) { }

    /// <summary>A card back comes from the opponent's deck.</summary>
    void AddCardToOpponentHand() { }

    /// <summary>A fighter takes the place of the card that was played, which goes.</summary>
    void AddCreatureToPlayerBoard(RuntimeCard card, ICardView played) { }

    void AddCreatureToOpponentBoard(RuntimeCard card) { }
    void CreateCreatureFromEffect(RuntimeCard card) { }

    /// <summary>Shows a weapon or a spell that the opponent plays.</summary>
    ICardView? SpawnOpponentSpellCard(RuntimeCard card, CardTypesEnum type) => null;

    void MoveToGraveyard(IBoardCreature creature, bool isLocal) { }

    /// <summary>A played spell or weapon can no longer be touched.</summary>
    void Release(ICardView view) { }

    /// <summary>A card that could not be played flies back.</summary>
    void ReturnToHand(ICardView view) { }

    /// <summary>A fighter that hangs over the board when the turn ends goes back to the hand; a spell in flight comes to rest.</summary>
    void DropUnplayed() { }

    void Remove(ICardView view) { }
    Vector3 PositionOf(ICardView view) => default;

    // Animations. What they return can be yielded to wait for their end.

    void RearrangeHand(bool isBottom) { }
    object? RearrageBoard(bool isBottom) => null;

    /// <summary>The cards that wait to be played close up.</summary>
    void TargetingCardPlayedQueue() { }

    object? Played(ICardView view) => null;

    /// <summary>The card that the opponent takes out of his hand has a face for the player only if it is played.</summary>
    object? OpponentDragOut(ICardView view, RuntimeCard card) => null;

    /// <summary>Seconds from the moment when the opponent plays a card until the player has read it.</summary>
    float TimeToRead(RuntimeCard card) => 0;

    /// <summary>Seconds from the moment when a fighter of the opponent acts as he joins until the player has seen what that did.</summary>
    float FirstDeedTime => 0;

    object? Death(ICardView view) => null;

    /// <summary>Tells whom the opponent is about to strike.</summary>
    object? Aim(IBoardCreature attacker, IBoardCreature target) => null;

    /// <summary>Calls <paramref name="onHit"/> when the blow lands. An attack that never lands happens at the end of the animation.</summary>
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

    /// <summary>Seconds from the moment that the opponent takes a fighter out of his hand until it stands on the board.</summary>
    float OpponentFighterTime => 0;

    // What the rules show

    void EmitFX(string name, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 followOffset) { }
    void ShootProjectileFromCard(Vector3 shooter, Vector3 target, RuntimeCard card) { }

    // For the HUD

    /// <summary>The tutorial deals its cards itself.</summary>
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

    /// <summary>Says that a deck is empty. The damage is done already.</summary>
    void FailedToDrawCard(bool isPlayer, int currentFatigueCount) { }

    void PlayEmote(int emoteId) { }
    void PauseGame(bool value) { }
}
