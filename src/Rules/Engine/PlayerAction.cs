using System.Text.Json.Serialization;

namespace Varnkit;

/// <summary>Actions refer to players by network id and to cards by instance id.</summary>
[JsonDerivedType(typeof(PlayCard), "play")]
[JsonDerivedType(typeof(Attack), "strike")]
[JsonDerivedType(typeof(UsePower), "power")]
[JsonDerivedType(typeof(EndTurn), "end")]
public abstract record PlayerAction(int Player)
{
    /// <summary>Returns null if the action is allowed. Does not check whose turn it is.</summary>
    public abstract RefusalReason? FindRefusal(GameState state);

    public abstract void Execute(GameState state);

    /// <param name="Row">
    /// The new board indices of the player's fighters. If null, they are calculated from BoardIndex.
    /// </param>
    public sealed record PlayCard(
        int Player, int Card, int BoardIndex, TargetData? Target, AllBoardIndexs[]? Row = null)
        : PlayerAction(Player)
    {
        public override RefusalReason? FindRefusal(GameState state) =>
            state.players[Player].hand.Find(Card) is { } card
                ? Rulebook.FindPlayRefusal(state, card, Target)
                : RefusalReason.NotFound;

        public override void Execute(GameState state)
        {
            var player = state.players[Player];
            var card = player.hand.Find(Card)!;
            player.PayResourceCosts(card);
            if (Row is not null)
                foreach (var position in Row)
                    player.board.Find(position.instanceID)?.boardIndex = position.boardIndex;
            else if (card.cardType == CardTypesEnum.Fighter)
                foreach (var fighter in player.board.cards)
                    if (fighter.boardIndex >= BoardIndex) fighter.boardIndex++;
            card.boardIndex = BoardIndex;
            state.effectSolver!.MoveCard(Player, card, GameZonesEnum.Hand, GameZonesEnum.Board, Target);
        }
    }

    /// <param name="Fighter">The attacked fighter, or null if the hero is attacked.</param>
    public sealed record Attack(int Player, int Attacker, int? Fighter) : PlayerAction(Player)
    {
        public override RefusalReason? FindRefusal(GameState state) =>
            FindAttacker(state) is not { } attacker || Fighter is not null && FindAttackedFighter(state) is null
                ? RefusalReason.NotFound
                : Rulebook.FindAttackRefusal(state, attacker, FindAttackedFighter(state));

        public override void Execute(GameState state)
        {
            if (Fighter is null) state.effectSolver!.FightPlayer(Player, Attacker);
            else state.effectSolver!.FightCreature(Player, FindAttacker(state)!, FindAttackedFighter(state)!);
        }

        RuntimeCard? FindAttacker(GameState state) =>
            state.players[Player].board.Find(Attacker) ?? state.players[Player].weapons.Find(Attacker);

        RuntimeCard? FindAttackedFighter(GameState state) =>
            Fighter is { } fighterId ? state.GetOppositePlayer(Player)!.board.Find(fighterId) : null;
    }

    public sealed record UsePower(int Player, TargetData? Target) : PlayerAction(Player)
    {
        public override RefusalReason? FindRefusal(GameState state) =>
            Rulebook.FindPowerRefusal(state, state.players[Player], Target);

        public override void Execute(GameState state)
        {
            var player = state.players[Player];
            player.mana.Pay(player.korvPower!.korvuPowerCost);
            state.effectSolver!.ActivateAbility(player, player.korvPower, Target);
        }
    }

    public sealed record EndTurn(int Player) : PlayerAction(Player)
    {
        public override RefusalReason? FindRefusal(GameState state) => null;

        public override void Execute(GameState state) => state.EndTurn(Player);
    }
}
