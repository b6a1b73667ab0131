using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>Does anything that a player could do, without a thought. It decides on what its own copy shows it.</summary>
public class RandomPlayer(int id, MatchRandom random)
{
    readonly List<MatchAction> options = [];
    readonly Dictionary<int, int> attacks = [];
    bool usedPower;

    public void StartTurn()
    {
        attacks.Clear();
        usedPower = false;
    }

    public MatchAction Choose(GameState state)
    {
        var own = state.players[id];
        var enemy = state.GetOppositePlayer(id)!;
        options.Clear();
        AddPlays(state, own);
        AddAttacks(own, enemy);
        AddPower(state, own);
        if (options.Count == 0 || random.Next(12) == 0) return new MatchAction.EndTurn(id);

        var chosen = options[random.Next(options.Count)];
        if (chosen is MatchAction.AttackHero hero) attacks[hero.Card] = attacks.GetValueOrDefault(hero.Card) + 1;
        if (chosen is MatchAction.AttackCreature creature) attacks[creature.Card] = attacks.GetValueOrDefault(creature.Card) + 1;
        usedPower |= chosen is MatchAction.UsePower;
        return chosen;
    }

    void AddPlays(GameState state, PlayerInfo own)
    {
        var mana = own.namedStats[PlayerStatsEnum.Mana].effectiveValue;
        var board = own.namedZones[GameZonesEnum.Board];
        foreach (var card in own.namedZones[GameZonesEnum.Hand].cards)
        {
            if (card.definition.costs[0].value > mana || card.cardType == CardTypesEnum.Fighter && !board.HasRoom) continue;
            options.Add(new MatchAction.PlayCard(id, card.instanceId, random.Next(board.cards.Count + 1),
                ChooseTarget(state, own, card, card.runtimeAbilities)));
        }
    }

    void AddAttacks(PlayerInfo own, PlayerInfo enemy)
    {
        var defenders = enemy.namedZones[GameZonesEnum.Board].cards.FindAll(card => !card.HasKeyword(CardPassivesEnum.Stealth));
        var isGuarded = defenders.Exists(card => card.HasKeyword(CardPassivesEnum.Guardian));
        if (isGuarded) defenders.RemoveAll(card => !card.HasKeyword(CardPassivesEnum.Guardian));

        foreach (var card in own.namedZones[GameZonesEnum.Board].cards) AddAttacksOf(card);
        foreach (var weapon in own.namedZones[GameZonesEnum.Weapon].cards) AddAttacksOf(weapon);

        void AddAttacksOf(RuntimeCard card)
        {
            if (card.namedStats[CardStatsEnum.Attack].effectiveValue <= 0
                || card.HasKeyword(CardPassivesEnum.Sleep) || card.HasKeyword(CardPassivesEnum.Stun)
                || attacks.GetValueOrDefault(card.instanceId) >= (card.HasKeyword(CardPassivesEnum.Speedy) ? 2 : 1)) return;
            foreach (var defender in defenders) options.Add(new MatchAction.AttackCreature(id, card.instanceId, defender.instanceId));
            if (!isGuarded && !card.HasKeyword(CardPassivesEnum.Eager)) options.Add(new MatchAction.AttackHero(id, card.instanceId));
        }
    }

    void AddPower(GameState state, PlayerInfo own)
    {
        if (!usedPower && own.korvPower!.korvuPowerCost <= own.namedStats[PlayerStatsEnum.Mana].effectiveValue)
            options.Add(new MatchAction.UsePower(id, ChooseTarget(state, own, null, own.korvPower.abilities)));
    }

    TargetData? ChooseTarget(GameState state, PlayerInfo own, RuntimeCard? card, List<RuntimeAbility> abilities)
    {
        if (abilities.Find(Effect.IsTargetingRequired) is not { } ability) return null;
        var targets = ability.effect!.AreTargetsAvailable(state, own, card, ability, null, actualTargets: false, nonRandom: true);
        var count = targets.availablePlayers.Count + targets.availableCards.Count;
        if (count == 0) return null;
        // Now and then a target that is gone, or never was.
        if (random.Next(30) == 0) return new TargetData { hasTarget = true, targetPhotonID = own.photonID, cardInstance = random.Next(2000) };
        var index = random.Next(count);
        return index < targets.availablePlayers.Count
            ? TargetData.Hero(targets.availablePlayers[index])
            : TargetData.Card(targets.availableCards[index - targets.availablePlayers.Count]);
    }
}
