using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>Does anything that a player could do, without a thought. It decides on what its own copy shows it.</summary>
public class RandomPlayer(int id, MatchRandom random)
{
    readonly List<Option> options = [];
    readonly List<RuntimeCard> defenders = [];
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
        AddPlays(own);
        AddAttacks(own, enemy);
        if (!usedPower && own.korvPower!.korvuPowerCost <= own.namedStats[PlayerStatsEnum.Mana].effectiveValue)
            options.Add(new Option(null, null));
        if (options.Count == 0 || random.Next(12) == 0) return new MatchAction.EndTurn(id);

        var (card, attacked) = options[random.Next(options.Count)];
        if (card == null)
        {
            usedPower = true;
            return new MatchAction.UsePower(id, ChooseTarget(state, own, null, own.korvPower!.abilities));
        }
        if (attacked == null && own.namedZones[GameZonesEnum.Hand].cards.Contains(card))
        {
            var position = random.Next(own.namedZones[GameZonesEnum.Board].cards.Count + 1);
            return new MatchAction.PlayCard(id, card.instanceId, position, ChooseTarget(state, own, card, card.runtimeAbilities));
        }
        attacks[card.instanceId] = attacks.GetValueOrDefault(card.instanceId) + 1;
        return attacked == null
            ? new MatchAction.AttackHero(id, card.instanceId)
            : new MatchAction.AttackCreature(id, card.instanceId, attacked.instanceId);
    }

    void AddPlays(PlayerInfo own)
    {
        var mana = own.namedStats[PlayerStatsEnum.Mana].effectiveValue;
        var hasRoom = own.namedZones[GameZonesEnum.Board].HasRoom;
        foreach (var card in own.namedZones[GameZonesEnum.Hand].cards)
            if (card.definition.costs[0].value <= mana && (hasRoom || card.cardType != CardTypesEnum.Fighter))
                options.Add(new Option(card, null));
    }

    void AddAttacks(PlayerInfo own, PlayerInfo enemy)
    {
        var isGuarded = false;
        foreach (var card in enemy.namedZones[GameZonesEnum.Board].cards)
            isGuarded |= card.HasKeyword(CardPassivesEnum.Guardian) && !card.HasKeyword(CardPassivesEnum.Stealth);
        defenders.Clear();
        foreach (var card in enemy.namedZones[GameZonesEnum.Board].cards)
            if (!card.HasKeyword(CardPassivesEnum.Stealth) && (!isGuarded || card.HasKeyword(CardPassivesEnum.Guardian)))
                defenders.Add(card);

        foreach (var card in own.namedZones[GameZonesEnum.Board].cards) AddAttacksOf(card, isGuarded);
        foreach (var weapon in own.namedZones[GameZonesEnum.Weapon].cards) AddAttacksOf(weapon, isGuarded);
    }

    void AddAttacksOf(RuntimeCard card, bool isGuarded)
    {
        if (card.namedStats[CardStatsEnum.Attack].effectiveValue <= 0
            || card.HasKeyword(CardPassivesEnum.Sleep) || card.HasKeyword(CardPassivesEnum.Stun)
            || attacks.GetValueOrDefault(card.instanceId) >= (card.HasKeyword(CardPassivesEnum.Speedy) ? 2 : 1)) return;
        foreach (var defender in defenders) options.Add(new Option(card, defender));
        if (!isGuarded && !card.HasKeyword(CardPassivesEnum.Eager)) options.Add(new Option(card, null));
    }

    TargetData? ChooseTarget(GameState state, PlayerInfo own, RuntimeCard? card, IReadOnlyList<RuntimeAbility> abilities)
    {
        if (abilities.FirstOrDefault(Effect.IsTargetingRequired) is not { } ability) return null;
        var targets = ability.effect!.AreTargetsAvailable(state, own, card, ability, null, actualTargets: false, nonRandom: true);
        var count = targets.availablePlayers.Count + targets.availableCards.Count;
        if (count == 0) return null;
        // Now and then a target that is gone, or never was.
        if (random.Next(30) == 0)
            return new TargetData { hasTarget = true, targetPhotonID = own.photonID, cardInstance = random.Next(2000) };
        var index = random.Next(count);
        return index < targets.availablePlayers.Count
            ? TargetData.Hero(targets.availablePlayers[index])
            : TargetData.Card(targets.availableCards[index - targets.availablePlayers.Count]);
    }

    /// <summary>A card to play or to attack with, and whom it attacks if not the hero; without a card, the creature power.</summary>
    readonly record struct Option(RuntimeCard? card, RuntimeCard? attacked);
}
