using System.Text.Json.Serialization;

namespace Varnkit;

/// <summary>
/// An action of a player in his turn. It contains the player's Photon id and the instance ids of cards, so that every
/// copy of the match can carry it out.
/// </summary>
[JsonDerivedType(typeof(PlayCard), "play")]
[JsonDerivedType(typeof(Attack), "strike")]
[JsonDerivedType(typeof(UsePower), "power")]
[JsonDerivedType(typeof(EndTurn), "end")]
public abstract record MatchAction(int Player)
{
    /// <summary>
    /// Returns the reason why the player cannot carry out the action now, or null. Does not check whose turn it is.
    /// </summary>
    public abstract RefusalReason? FindRefusal(GameState state);

    /// <summary>Carries out the action on this copy of the match, even if it is not allowed.</summary>
    public abstract void Execute(GameState state);

    /// <summary>
    /// Plays a card from the hand. A fighter joins the board at BoardIndex, and the fighters from this position on move
    /// to the right.
    /// </summary>
    /// <param name="Row">The positions that the player's own device has given to his fighters. If null, this copy moves
    /// them itself.</param>
    public sealed record PlayCard(
        int Player, int Card, int BoardIndex, TargetData? Target, AllBoardIndexs[]? Row = null)
        : MatchAction(Player)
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
                foreach (var other in player.board.cards)
                    if (other.boardIndex >= BoardIndex) other.boardIndex++;
            card.boardIndex = BoardIndex;
            state.effectSolver!.MoveCard(Player, card, GameZonesEnum.Hand, GameZonesEnum.Board, Target);
        }
    }

    /// <summary>Attacks with a fighter or the hero's weapon.</summary>
    /// <param name="Fighter">The enemy fighter. Null for the enemy hero.</param>
    public sealed record Attack(int Player, int Attacker, int? Fighter) : MatchAction(Player)
    {
        public override RefusalReason? FindRefusal(GameState state) =>
            FindAttacker(state) is not { } attacker || Fighter is not null && FindFighter(state) is null
                ? RefusalReason.NotFound
                : Rulebook.FindAttackRefusal(state, attacker, FindFighter(state));

        public override void Execute(GameState state)
        {
            if (Fighter is null) state.effectSolver!.FightPlayer(Player, Attacker);
            else state.effectSolver!.FightCreature(Player, FindAttacker(state)!, FindFighter(state)!);
        }

        RuntimeCard? FindAttacker(GameState state) =>
            state.players[Player].board.Find(Attacker) ?? state.players[Player].weapons.Find(Attacker);

        RuntimeCard? FindFighter(GameState state) =>
            Fighter is { } fighter ? state.GetOppositePlayer(Player)!.board.Find(fighter) : null;
    }

    /// <summary>Uses the power of the player's Korvu.</summary>
    public sealed record UsePower(int Player, TargetData? Target) : MatchAction(Player)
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

    public sealed record EndTurn(int Player) : MatchAction(Player)
    {
        public override RefusalReason? FindRefusal(GameState state) => null;

        public override void Execute(GameState state) => state.EndTurn(Player);
    }
}
