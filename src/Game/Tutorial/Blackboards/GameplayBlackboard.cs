using Korvu.Environment;

namespace Korvu.Game.Tutorial.Blackboards;

/// <summary>
/// Both players of the tutorial match. Each exists twice: in the referee's copy of the match (master server), and in
/// the copy that the screen shows (client).
/// </summary>
public sealed class GameplayBlackboard : FTUEBlackboard
{
    public PlayerInfo masterServerPlayer = null!, masterServerAi = null!, clientPlayer = null!, clientAi = null!;
    public EffectSolver effectSolver = null!;
    public Camera? environmentCamera;
    public MatchFTUEEvents events = null!;

    static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    public override void AssembleBlackboardData()
    {
        base.AssembleBlackboardData();
        var (referee, client) = (MasterServerManager.Instance!.gameState, GameplayService.gameState);
        (masterServerPlayer, masterServerAi) = (Find(referee, isHuman: true), Find(referee, isHuman: false));
        (clientPlayer, clientAi) = (Find(client, isHuman: true), Find(client, isHuman: false));
        effectSolver = referee.effectSolver!;
        environmentCamera = World.Current.Find<EnvironmentManager>()?.environmentCamera;
        events = new MatchFTUEEvents(this);
    }

    public override void Clear() => events?.Dispose();

    public PlayerInfo GetMasterPlayer(TargetPlayer player) =>
        player == TargetPlayer.Player ? masterServerPlayer : masterServerAi;

    public PlayerInfo GetClientPlayer(TargetPlayer player) => player == TargetPlayer.Player ? clientPlayer : clientAi;

    /// <summary>
    /// Adds a card to a player's hand in both copies of the match, with the same instance id.
    /// </summary>
    /// <returns>The visible card, or null for a card of the opponent.</returns>
    public HandCard? SpawnCardToHand(CardID cardID, TargetPlayer target, out RuntimeCard cardToPlay)
    {
        SpawnCardToHand(cardID, GetMasterPlayer(target));
        cardToPlay = SpawnCardToHand(cardID, GetClientPlayer(target));
        var isPlayersCard = target == TargetPlayer.Player;
        var view = isPlayersCard ? Screen.AddCardToHand(cardToPlay) : null;
        if (!isPlayersCard)
            Screen.AddCardToOpponentHand();
        CardAnimation.RearrangeHand(isPlayersCard);
        return view;
    }

    public static RuntimeCard SpawnCardToHand(CardID cardID, PlayerInfo owner) =>
        owner.CreateCardAndAddToHand(cardID)
        ?? throw new InvalidOperationException($"The tutorial deals the card {cardID.id}, which does not exist.");

    public void SpawnAndPlayCardToOpponentHand(CardID cardID)
    {
        SpawnCardToHand(cardID, TargetPlayer.Opponent, out var card);
        GuarenteeMana(masterServerAi, card.definition.manaCost);
        GuarenteeMana(clientAi, card.definition.manaCost);
        Computer.TryToPlayCard(card);
    }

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

    AIPlayer Computer => (AIPlayer)clientAi.player;

    static PlayerInfo Find(GameState matchCopy, bool isHuman) =>
        matchCopy.players.Values.ToArray().First(player => player.player.isHuman == isHuman);
}
