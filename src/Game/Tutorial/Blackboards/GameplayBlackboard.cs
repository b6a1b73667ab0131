/*
 * Gathers both copies of the tutorial match and offers helpers with which instructions can deal
 * cards, raise mana and make the opponent act. AssembleBlackboardData must run before the helpers
 * and needs both game states to exist, since it looks up the human and the AI in each. Cards and
 * mana are changed in both copies to keep them in step, whereas the opponent's moves go through
 * the AI of the client copy. Clear detaches the match events.
 */
using Korvu.Environment;

namespace Korvu.Game.Tutorial.Blackboards;

/// <summary>
/// The players of the tutorial match, in the referee's copy (master server) and in the copy on the screen (client).
/// </summary>
public sealed class GameplayBlackboard : FTUEBlackboard
{
    public PlayerInfo masterServerPlayer = null!, masterServerAi = null!, clientPlayer = null!, clientAi = null!;
    public EffectSolver effectSolver = null!;
    public Camera? environmentCamera;
    public MatchFTUEEvents events = null!;

    static GameplayUIManager GameplayUI => GameplayService.gameplayUIManager!;

    public override void AssembleBlackboardData()
    {
        base.AssembleBlackboardData();
        var (refereeCopy, clientCopy) = (MasterServerManager.Instance!.gameState, GameplayService.gameState);
        (masterServerPlayer, masterServerAi) =
            (FindPlayer(refereeCopy, isHuman: true), FindPlayer(refereeCopy, isHuman: false));
        (clientPlayer, clientAi) =
            (FindPlayer(clientCopy, isHuman: true), FindPlayer(clientCopy, isHuman: false));
        effectSolver = refereeCopy.effectSolver!;
        environmentCamera = World.Current.Find<EnvironmentManager>()?.environmentCamera;
        // Comes last because the constructor reads clientPlayer and subscribes to it at once.
        events = new MatchFTUEEvents(this);
    }

    /// <summary>
    /// The events are still null if assembling failed before its last step.
    /// </summary>
    public override void Clear() => events?.Dispose();

    public PlayerInfo GetMasterPlayer(TargetPlayer player) =>
        player == TargetPlayer.Player ? masterServerPlayer : masterServerAi;

    public PlayerInfo GetClientPlayer(TargetPlayer player) => player == TargetPlayer.Player ? clientPlayer : clientAi;

    /// <summary>Adds a card to a player's hand in both copies of the match.</summary>
    /// <returns>The visible card, or null for a card of the opponent.</returns>
    public HandCard? SpawnCardToHand(CardID cardID, TargetPlayer target, out RuntimeCard cardToPlay)
    {
        SpawnCardToHand(cardID, GetMasterPlayer(target));
        // The caller gets the client's card, which the screen and the AI use. The referee's card
        // is not passed on.
        cardToPlay = SpawnCardToHand(cardID, GetClientPlayer(target));
        var isPlayersCard = target == TargetPlayer.Player;
        var handCard = isPlayersCard ? GameplayUI.AddCardToHand(cardToPlay) : null;
        // The opponent's hand on the screen only grows by one card; it is not told which.
        if (!isPlayersCard)
            GameplayUI.AddCardToOpponentHand();
        CardAnimation.RearrangeHand(isPlayersCard);
        return handCard;
    }

    /// <summary>
    /// Changes a single copy of the match, so a caller who uses it directly has to deal the card to
    /// the other copy as well.
    /// </summary>
    public static RuntimeCard SpawnCardToHand(CardID cardID, PlayerInfo owner) =>
        owner.CreateCardAndAddToHand(cardID)
        ?? throw new InvalidOperationException($"The tutorial deals the card {cardID.id}, which does not exist.");

    public void SpawnAndPlayCardToOpponentHand(CardID cardID)
    {
        SpawnCardToHand(cardID, TargetPlayer.Opponent, out var card);
        // Both copies need enough mana before the AI tries to play the card.
        GuarenteeMana(masterServerAi, card.definition.manaCost);
        GuarenteeMana(clientAi, card.definition.manaCost);
        Computer.TryToPlayCard(card);
    }

    /// <summary>
    /// With an effective value of 2 and a need of 5, the base value becomes 5. With an effective
    /// value of 5 or more, the stat is left alone.
    /// </summary>
    public static void GuarenteeMana(PlayerInfo player, int mana)
    {
        var stat = player.mana;
        if (stat.effectiveValue < mana)
            stat.baseValue = mana;
    }

    public void OpponentAttackBoardCreatureWithCreature(CardID attacking, CardID attacked) =>
        Computer.AIFightCreature(attacking, attacked);

    public void OpponentAttackBoardCreatureWithKorvuPower(CardID attacked) =>
        Computer.AIFightCreatureWithKorvuPower(attacked);

    /// <summary>
    /// The cast fails if the opponent in the client copy is not controlled by an AIPlayer.
    /// </summary>
    AIPlayer Computer => (AIPlayer)clientAi.player;

    /// <summary>
    /// Throws if the copy has no player of the requested kind, so both must have joined before the
    /// blackboard is assembled.
    /// </summary>
    static PlayerInfo FindPlayer(GameState matchCopy, bool isHuman) =>
        matchCopy.players.Values.ToArray().First(player => player.player.isHuman == isHuman);
}
