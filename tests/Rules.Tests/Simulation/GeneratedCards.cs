using Varnkit;
using static Korvu.EffectTarget;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>Creates random cards that combine triggers, effects and targets in many ways, even useless ones.</summary>
public static class GeneratedCards
{
    public const int ManaCoinId = 547;

    /// <summary>The rules equip this weapon if an ability does not say which one.</summary>
    public const int DefaultWeaponId = 548;

    const int RandomCardCount = 546;
    const int CardSetCount = 12;
    const int PassiveCount = 12;

    static readonly TriggerTypes[] Triggers =
        [.. Enum.GetValues<TriggerTypes>().Where(trigger => Trigger.GetTrigger(trigger) != null)];

    static readonly AbilityEffect[] Effects =
        [.. Enum.GetValues<AbilityEffect>()
            .Where(effect => Effect.GetEffect(new RuntimeAbility { abilityEffectType = effect }) != null)];

    static readonly EffectTarget[] Targets = Enum.GetValues<EffectTarget>();

    public static CardList Create(int seed)
    {
        var random = new MatchRandom(seed);
        var cards = Enumerable.Range(1, RandomCardCount).Select(id => CreateRandomCard(id, random)).ToList();
        cards.Add(new PlayfabCardData
        {
            currentId = ManaCoinId, cardTypeId = (int)CardTypesEnum.Spell, cardSetID = 1, costs = [Cost(0)],
            stats = Stats(0, 0),
            abilityData =
            [
                Ability(TriggerTypes.OnPlay, AbilityEffect.ChangeStats, Hero_Player, (AbilityKeywords.Mana, 1),
                    (AbilityKeywords.Duration, 1)),
            ],
        });
        cards.Add(new PlayfabCardData
        {
            currentId = DefaultWeaponId, cardTypeId = (int)CardTypesEnum.Weapon, cardSetID = 1, costs = [Cost(1)],
            stats = Stats(0, 2),
        });
        var powers = Enumerable.Range(0, 21).Select(id => new KorvuPowerPlayfabData
        {
            korvuPowerID = id, korvuPowerCost = 2, abilities = [CreateRandomAbility(id, TriggerTypes.OnPlay, random)],
        }).ToList();
        var setIdsByKorvu = Enumerable.Range(0, CardSetCount)
            .Select(firstIndex => Enumerable.Range(0, 7).Select(i => 1 + (firstIndex + i) % CardSetCount).ToArray());
        return new CardList(CreateTables(), cards, powers, ManaCoinId, setIdsByKorvu);
    }

    public static MatchTables CreateTables() => new(
        playerStats:
        [
            new()
            {
                currentId = 0, playerStatType = PlayerStatsEnum.Life,
                baseValue = 30, originalValue = 30, maxValue = 30,
            },
            new() { currentId = 1, playerStatType = PlayerStatsEnum.Mana, maxValue = 10 },
            new() { currentId = 2, playerStatType = PlayerStatsEnum.Armor, maxValue = 99 },
            new() { currentId = 3, playerStatType = PlayerStatsEnum.Attack, maxValue = 99 },
        ],
        cardStats:
        [
            new() { currentId = 0, cardStatType = CardStatsEnum.Attack },
            new() { currentId = 1, cardStatType = CardStatsEnum.Life },
        ],
        gameZones:
        [
            CreateZone(GameZonesEnum.Deck, ZoneType.Static),
            CreateZone(GameZonesEnum.Hand, ZoneType.Static, 10),
            CreateZone(GameZonesEnum.Board, ZoneType.Dynamic, 7),
            CreateZone(GameZonesEnum.Graveyard, ZoneType.Static),
            CreateZone(GameZonesEnum.Weapon, ZoneType.Dynamic, 1),
            CreateZone(GameZonesEnum.Secrets, ZoneType.Static),
        ],
        cardTypes:
        [
            new()
            {
                currentId = 0, cardTypeEnum = CardTypesEnum.Fighter,
                destroyConditions =
                    [new() { statId = (int)CardStatsEnum.Life, op = ConditionOperator.LessThanOrEqualTo, value = 0 }],
            },
            CreateCardType(CardTypesEnum.Weapon, zoneAfterPlay: GameZonesEnum.Weapon),
            CreateCardType(CardTypesEnum.Spell, zoneAfterPlay: GameZonesEnum.Graveyard),
            new() { currentId = 3, cardTypeEnum = CardTypesEnum.KorvPower },
            new() { currentId = 4, cardTypeEnum = CardTypesEnum.Secret },
        ]);

    public static AbilityPlayfabData Ability(
        TriggerTypes trigger, AbilityEffect effect, EffectTarget target,
        params (AbilityKeywords key, int value)[] values) => new()
        {
            triggerID = (int)trigger,
            effectID = (int)effect,
            targetID = (int)target,
            abilityData = new()
            {
                data = [.. values.Select(entry =>
                    new AbilityData.AbilityStatData { id = (int)entry.key, value = entry.value })],
            },
        };

    public static List<PlayfabCardData.Stat> Stats(int attack, int life) =>
    [
        new() { statId = (int)CardStatsEnum.Attack, originalValue = attack, maxValue = 999, baseZero = true },
        new() { statId = (int)CardStatsEnum.Life, originalValue = life, maxValue = 999 },
    ];

    public static PlayfabCardData.ResourceCost Cost(int mana) =>
        new() { statId = (int)PlayerStatsEnum.Mana, value = mana };

    static PlayfabCardData CreateRandomCard(int id, MatchRandom random)
    {
        var cost = random.Next(8);
        var type = random.Next(10) switch
        {
            < 6 => CardTypesEnum.Fighter,
            < 7 => CardTypesEnum.Weapon,
            _ => CardTypesEnum.Spell,
        };
        var card = new PlayfabCardData
        {
            currentId = id,
            cardTypeId = (int)type,
            cardSetID = 1 + id % CardSetCount,
            maxCopies = 2,
            costs = [Cost(cost)],
            stats = Stats(random.Next(cost + 2), 1 + random.Next(cost + 2)),
        };
        if (type != CardTypesEnum.Spell && random.Next(2) == 0) card.keywords.Add(1 + random.Next(PassiveCount));
        if (type != CardTypesEnum.Spell && random.Next(6) == 0) card.keywords.Add(1 + random.Next(PassiveCount));
        var trigger = type == CardTypesEnum.Spell ? TriggerTypes.OnPlay : Triggers[id % Triggers.Length];
        for (var i = random.Next(5) == 0 ? 2 : 1; i > 0; i--)
            card.abilityData.Add(CreateRandomAbility(id + i * 7, trigger, random));
        return card;
    }

    static AbilityPlayfabData CreateRandomAbility(int effectAndTargetIndex, TriggerTypes trigger, MatchRandom random)
    {
        var effect = Effects[effectAndTargetIndex * 7 % Effects.Length];
        var values = new List<(AbilityKeywords, int)>();
        if (effect is AbilityEffect.ChangeStats or AbilityEffect.Copy)
        {
            if (random.Next(2) == 0) values.Add((AbilityKeywords.Attack, random.Next(5) - 1));
            if (random.Next(4) != 0) values.Add((AbilityKeywords.Life, random.Next(8) - 4));
            if (random.Next(6) == 0) values.Add((AbilityKeywords.Armor, random.Next(4)));
            if (random.Next(8) == 0) values.Add((AbilityKeywords.Mana, random.Next(3) - 1));
            if (random.Next(6) == 0) values.Add((AbilityKeywords.Durability, random.Next(4) - 1));
        }
        if (effect == AbilityEffect.Overload) values.Add((AbilityKeywords.Mana, -1 - random.Next(2)));
        if (effect is AbilityEffect.ChangePassive or AbilityEffect.Copy)
            values.Add((AbilityKeywords.Passive, 1 + random.Next(PassiveCount)));
        if (effect is AbilityEffect.DrawCards or AbilityEffect.DiscardCard
            or AbilityEffect.AddCardToHand or AbilityEffect.SummonCard)
            values.Add((AbilityKeywords.Amount, 1 + random.Next(2)));
        if (effect is AbilityEffect.SummonCard or AbilityEffect.Equip or AbilityEffect.AddCardToHand)
            values.Add((AbilityKeywords.CardID, 1 + random.Next(RandomCardCount)));
        if (random.Next(5) == 0) values.Add((AbilityKeywords.Duration, 1 + random.Next(3)));
        if (random.Next(8) == 0) values.Add((AbilityKeywords.Delay, 1 + random.Next(3)));
        return Ability(trigger, effect, Targets[effectAndTargetIndex % Targets.Length], [.. values]);
    }

    static CardType CreateCardType(CardTypesEnum type, GameZonesEnum zoneAfterPlay) => new()
    {
        currentId = (int)type, cardTypeEnum = type, moveAfterTriggeringEffect = true, zoneId = (int)zoneAfterPlay,
    };

    static GameZoneType CreateZone(GameZonesEnum zone, ZoneType type, int maxSize = 0) => new()
    {
        currentId = (int)zone, gameZoneType = zone, type = type, hasMaxSize = maxSize > 0, maxSize = maxSize,
        opponentVisibility = type == ZoneType.Dynamic ? ZoneOpponentVisibility.Visible : ZoneOpponentVisibility.Hidden,
    };
}
