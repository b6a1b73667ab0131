using System.Text.Json.Serialization;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>Something that a player does, told so that every copy can do the same.</summary>
[JsonDerivedType(typeof(PlayCard), "play")]
[JsonDerivedType(typeof(AttackHero), "attack the hero")]
[JsonDerivedType(typeof(AttackCreature), "attack")]
[JsonDerivedType(typeof(UsePower), "power")]
[JsonDerivedType(typeof(EndTurn), "end")]
public abstract record MatchAction(int Player)
{
    public abstract void Execute(MatchCopy copy);

    /// <summary>What the rules of this copy have against it.</summary>
    public virtual Hindrance? WhyNot(MatchCopy copy) => null;

    static RuntimeCard? FindAttacker(PlayerInfo player, int card) =>
        player.GetZoneCard(GameZonesEnum.Board, card) ?? player.GetZoneCard(GameZonesEnum.Weapon, card);

    public record PlayCard(int Player, int Card, int BoardIndex, TargetData? Target) : MatchAction(Player)
    {
        public override void Execute(MatchCopy copy)
        {
            var player = copy.state.players[Player];
            var card = player.GetZoneCard(GameZonesEnum.Hand, Card)!;

            var cost = card.definition.costs[0];
            player.stats[cost.statId].Pay(cost.value);
            if (card.cardType == CardTypesEnum.Fighter)
                foreach (var other in player.board.cards)
                    if (other.boardIndex >= BoardIndex) other.boardIndex++;
            card.boardIndex = BoardIndex;
            copy.solver.MoveCard(Player, card, GameZonesEnum.Hand, GameZonesEnum.Board, Target);
        }

        public override Hindrance? WhyNot(MatchCopy copy) =>
            Rulebook.WhyNotPlay(copy.state, copy.state.players[Player].GetZoneCard(GameZonesEnum.Hand, Card)!, Target);
    }

    public record AttackHero(int Player, int Card) : MatchAction(Player)
    {
        public override void Execute(MatchCopy copy) => copy.solver.FightPlayer(Player, Card);

        public override Hindrance? WhyNot(MatchCopy copy) => Rulebook.WhyNotStrike(copy.state, FindAttacker(copy.state.players[Player], Card)!, null);
    }

    public record AttackCreature(int Player, int Card, int Attacked) : MatchAction(Player)
    {
        public override void Execute(MatchCopy copy)
        {
            var (attacking, attacked) = Find(copy);
            copy.solver.FightCreature(Player, attacking!, attacked!);
        }

        public override Hindrance? WhyNot(MatchCopy copy)
        {
            var (attacking, attacked) = Find(copy);
            return Rulebook.WhyNotStrike(copy.state, attacking!, attacked);
        }

        (RuntimeCard?, RuntimeCard?) Find(MatchCopy copy) =>
            (FindAttacker(copy.state.players[Player], Card), copy.state.GetOppositePlayer(Player)!.GetZoneCard(GameZonesEnum.Board, Attacked));
    }

    public record UsePower(int Player, TargetData? Target) : MatchAction(Player)
    {
        public override void Execute(MatchCopy copy)
        {
            var player = copy.state.players[Player];
            player.mana.Pay(player.korvPower!.korvuPowerCost);
            copy.solver.ActivateAbility(player, player.korvPower, Target);
        }

        public override Hindrance? WhyNot(MatchCopy copy) => Rulebook.WhyNotUsePower(copy.state, copy.state.players[Player], Target);
    }

    public record EndTurn(int Player) : MatchAction(Player)
    {
        public override void Execute(MatchCopy copy) => copy.state.EndTurn(Player);
    }
}
