using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tests;

public class AbilityDescriberTests
{
    static readonly ContentFiles files = new(ContentFiles.DefaultFolder);
    readonly SortedSet<string> missing = [];

    static readonly AbilityRow hit =
        Ability(TriggerTypes.OnPlay, EffectTarget.Card_Enemy, AbilityEffect.ChangeStats, (AbilityKeywords.Life, -3));
    static readonly AbilityRow hitBeside =
        Ability(TriggerTypes.OnPlay, EffectTarget.Card_Enemy_AdjacentOfTarget, AbilityEffect.ChangeStats,
            (AbilityKeywords.Life, -1));
    static readonly AbilityRow comboStun = Ability(TriggerTypes.Combo, EffectTarget.Card_Enemy, AbilityEffect.Stun);
    static readonly AbilityRow drawOne =
        Ability(TriggerTypes.OnDeath, EffectTarget.Hero_Player, AbilityEffect.DrawCards, (AbilityKeywords.Amount, 1));
    static readonly AbilityRow drawTwo =
        Ability(TriggerTypes.OnDeath, EffectTarget.Hero_Player, AbilityEffect.DrawCards, (AbilityKeywords.Amount, 2));
    static readonly AbilityRow feedOne =
        Ability(TriggerTypes.OnPlay, EffectTarget.Card_Player, AbilityEffect.ChangeStats, (AbilityKeywords.Life, 2));
    static readonly AbilityRow feedAll =
        Ability(TriggerTypes.OnPlay, EffectTarget.Card_Player_All, AbilityEffect.ChangeStats,
            (AbilityKeywords.Life, 1));
    static readonly AbilityRow feedAllAtTheEnd =
        Ability(TriggerTypes.OnDeath, EffectTarget.Card_Player_All, AbilityEffect.ChangeStats,
            (AbilityKeywords.Life, 1));
    static readonly AbilityRow summon =
        Ability(TriggerTypes.OnPlay, EffectTarget.Hero_Player, AbilityEffect.SummonCard, (AbilityKeywords.CardID, 2));
    static readonly AbilityRow sneeze = Ability(TriggerTypes.OnPlay, EffectTarget.Card_Enemy, AbilityEffect.Scry);

    public static TheoryData<string?, AbilityRow[], CardTypesEnum> Sentences => new()
    {
        // A target that the player has chosen is called "it" in later sentences, and its neighbours "beside it".
        { "Deal [S_1_Life] damage to an enemy fighter. Deal [S_2_Life] damage to the fighters beside it.",
            [hit, hitBeside], CardTypesEnum.Spell },
        { "Deal [S_1_Life] damage to an enemy fighter. [T_2]: Stun it.", [hit, comboStun], CardTypesEnum.Spell },
        // Abilities with the same trigger share one title. Nouns agree with their number.
        { "[T_1]: Draw a card. Draw [S_2_Amount] cards.", [drawOne, drawTwo], CardTypesEnum.Spell },
        // A fighter cannot choose itself as a target, but "all your fighters" includes it until it dies.
        { "Give one of your fighters [S_1_Life] Stamina.", [feedOne], CardTypesEnum.Spell },
        { "[T_1]: Give another of your fighters [S_1_Life] Stamina.", [feedOne], CardTypesEnum.Fighter },
        { "[T_1]: Give this and your other fighters [S_1_Life] Stamina.", [feedAll], CardTypesEnum.Fighter },
        { "[T_1]: Give all your fighters [S_1_Life] Stamina.", [feedAllAtTheEnd], CardTypesEnum.Fighter },
        // An effect on all fighters does not reach one that the same card has just summoned.
        { "Summon “[K_1_CardID]” (1/1). Give your other fighters [S_2_Life] Stamina.", [summon, feedAll], CardTypesEnum.Spell },
        { null, [hit, sneeze], CardTypesEnum.Spell },
    };

    [Theory]
    [MemberData(nameof(Sentences))]
    public void Abilities_become_sentences(string? expected, AbilityRow[] abilities, CardTypesEnum type)
    {
        var phrases = new TextFile(Path.Combine(files.Folder, "texts", "CardPhrases.tsv"));
        var describer = new AbilityDescriber(phrases, 0,
            new Dictionary<int, CardRow> { [2] = new() { attack = 1, life = 1 } }, missing);

        Assert.Equal(expected, describer.Describe([.. abilities], type));
        Assert.Equal(expected is null, missing.Count > 0);
    }

    static AbilityRow Ability(TriggerTypes trigger, EffectTarget target, AbilityEffect effect,
        params (AbilityKeywords Key, int Value)[] values) =>
        new()
        {
            trigger = trigger, target = target, effect = effect,
            values = values.ToDictionary(value => value.Key, value => value.Value),
        };
}
