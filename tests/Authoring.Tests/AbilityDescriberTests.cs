using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tests;

public class AbilityDescriberTests
{
    static readonly ContentFiles files = new(ContentFiles.DefaultFolder);
    readonly SortedSet<string> missingPhrases = [];

    static readonly AbilityRow damageEnemy =
        Ability(TriggerTypes.OnPlay, EffectTarget.Card_Enemy, AbilityEffect.ChangeStats, (AbilityKeywords.Life, -3));
    static readonly AbilityRow damageNeighbours =
        Ability(TriggerTypes.OnPlay, EffectTarget.Card_Enemy_AdjacentOfTarget, AbilityEffect.ChangeStats,
            (AbilityKeywords.Life, -1));
    static readonly AbilityRow stunOnCombo = Ability(TriggerTypes.Combo, EffectTarget.Card_Enemy, AbilityEffect.Stun);
    static readonly AbilityRow drawOneOnDeath =
        Ability(TriggerTypes.OnDeath, EffectTarget.Hero_Player, AbilityEffect.DrawCards, (AbilityKeywords.Amount, 1));
    static readonly AbilityRow drawTwoOnDeath =
        Ability(TriggerTypes.OnDeath, EffectTarget.Hero_Player, AbilityEffect.DrawCards, (AbilityKeywords.Amount, 2));
    static readonly AbilityRow strengthenFighter =
        Ability(TriggerTypes.OnPlay, EffectTarget.Card_Player, AbilityEffect.ChangeStats, (AbilityKeywords.Life, 2));
    static readonly AbilityRow strengthenAll =
        Ability(TriggerTypes.OnPlay, EffectTarget.Card_Player_All, AbilityEffect.ChangeStats,
            (AbilityKeywords.Life, 1));
    static readonly AbilityRow strengthenAllOnDeath =
        Ability(TriggerTypes.OnDeath, EffectTarget.Card_Player_All, AbilityEffect.ChangeStats,
            (AbilityKeywords.Life, 1));
    static readonly AbilityRow summonFighter =
        Ability(TriggerTypes.OnPlay, EffectTarget.Hero_Player, AbilityEffect.SummonCard, (AbilityKeywords.CardID, 2));
    static readonly AbilityRow effectWithoutPhrase =
        Ability(TriggerTypes.OnPlay, EffectTarget.Card_Enemy, AbilityEffect.Scry);

    /// <summary>
    /// In the sentences, [S_1_Life] stands for the Life value of the first ability, [T_1] for its trigger, and
    /// [K_1_CardID] for the name of the card that it summons.
    /// </summary>
    public static TheoryData<string?, AbilityRow[], CardTypesEnum> Sentences => new()
    {
        // The second sentence calls the target of the first one "it".
        { "Deal [S_1_Life] damage to an enemy fighter. Deal [S_2_Life] damage to the fighters beside it.",
            [damageEnemy, damageNeighbours], CardTypesEnum.Spell },
        { "Deal [S_1_Life] damage to an enemy fighter. [T_2]: Stun it.",
            [damageEnemy, stunOnCombo], CardTypesEnum.Spell },
        // If several abilities have the same trigger, it is named only once.
        { "[T_1]: Draw a card. Draw [S_2_Amount] cards.", [drawOneOnDeath, drawTwoOnDeath], CardTypesEnum.Spell },
        { "Give one of your fighters [S_1_Life] Stamina.", [strengthenFighter], CardTypesEnum.Spell },
        // A fighter cannot choose itself as the target.
        { "[T_1]: Give another of your fighters [S_1_Life] Stamina.", [strengthenFighter], CardTypesEnum.Fighter },
        // An effect on all fighters includes the fighter that has the ability, unless this fighter has just died.
        { "[T_1]: Give this and your other fighters [S_1_Life] Stamina.", [strengthenAll], CardTypesEnum.Fighter },
        { "[T_1]: Give all your fighters [S_1_Life] Stamina.", [strengthenAllOnDeath], CardTypesEnum.Fighter },
        // An effect on all fighters does not include a fighter that the same card has just summoned.
        { "Summon “[K_1_CardID]” (1/1). Give your other fighters [S_2_Life] Stamina.",
            [summonFighter, strengthenAll], CardTypesEnum.Spell },
        { null, [damageEnemy, effectWithoutPhrase], CardTypesEnum.Spell },
    };

    [Theory]
    [MemberData(nameof(Sentences))]
    public void Abilities_become_sentences(string? expected, AbilityRow[] abilities, CardTypesEnum type)
    {
        var phrases = new TextFile(Path.Combine(files.Folder, "texts", "CardPhrases.tsv"));
        var describer = new AbilityDescriber(phrases, 0,
            new Dictionary<int, CardRow> { [2] = new() { attack = 1, life = 1 } }, missingPhrases);

        Assert.Equal(expected, describer.Describe([.. abilities], type));
        Assert.Equal(expected is null, missingPhrases.Count > 0);
    }

    static AbilityRow Ability(TriggerTypes trigger, EffectTarget target, AbilityEffect effect,
        params (AbilityKeywords Key, int Value)[] values) =>
        new()
        {
            trigger = trigger, target = target, effect = effect,
            values = values.ToDictionary(value => value.Key, value => value.Value),
        };
}
