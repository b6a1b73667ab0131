/*
 * Checks the sentences that AbilityDescriber builds from ability rows. Each case in Sentences
 * passes hand-made abilities and a card type to Describe, which uses the real phrases in
 * CardPhrases.tsv, so a changed phrase there can break these tests. The describer gets
 * missingPhrases to report phrases it cannot find; the set must stay empty for the sentences and
 * must not be empty when a phrase is missing.
 */
using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tests;

public class AbilityDescriberTests
{
    static readonly ContentFiles files = new(ContentFiles.DefaultFolder);
    /// <summary>
    /// xUnit creates a new object of this class for each test case, so the set starts empty every
    /// time.
    /// </summary>
    readonly SortedSet<string> missingPhrases = [];

    /// <summary>
    /// A negative Life is worded as damage, and a positive one as Stamina that is given.
    /// </summary>
    static readonly AbilityRow damageEnemy =
        Create(TriggerTypes.OnPlay, EffectTarget.Card_Enemy, AbilityEffect.ChangeStats, (AbilityKeywords.Life, -3));
    static readonly AbilityRow damageNeighbours =
        Create(TriggerTypes.OnPlay, EffectTarget.Card_Enemy_AdjacentOfTarget, AbilityEffect.ChangeStats,
            (AbilityKeywords.Life, -1));
    static readonly AbilityRow stunOnCombo = Create(TriggerTypes.Combo, EffectTarget.Card_Enemy, AbilityEffect.Stun);
    /// <summary>
    /// An Amount of 1 is worded as “a card” without a number, while drawTwoOnDeath covers the
    /// plural. Both have the same trigger, which the sentence names only once.
    /// </summary>
    static readonly AbilityRow drawOneOnDeath =
        Create(TriggerTypes.OnDeath, EffectTarget.Hero_Player, AbilityEffect.DrawCards, (AbilityKeywords.Amount, 1));
    static readonly AbilityRow drawTwoOnDeath =
        Create(TriggerTypes.OnDeath, EffectTarget.Hero_Player, AbilityEffect.DrawCards, (AbilityKeywords.Amount, 2));
    /// <summary>
    /// Used for both card types: the sentence of a fighter names the OnPlay trigger, but that of a
    /// spell does not.
    /// </summary>
    static readonly AbilityRow addLife =
        Create(TriggerTypes.OnPlay, EffectTarget.Card_Player, AbilityEffect.ChangeStats, (AbilityKeywords.Life, 2));
    static readonly AbilityRow addLifeToAll =
        Create(TriggerTypes.OnPlay, EffectTarget.Card_Player_All, AbilityEffect.ChangeStats,
            (AbilityKeywords.Life, 1));
    static readonly AbilityRow addLifeToAllOnDeath =
        Create(TriggerTypes.OnDeath, EffectTarget.Card_Player_All, AbilityEffect.ChangeStats,
            (AbilityKeywords.Life, 1));
    /// <summary>
    /// The CardID must be a key of the dictionary in Describe, whose row gives this fighter its
    /// 1/1.
    /// </summary>
    static readonly AbilityRow summonFighter =
        Create(TriggerTypes.OnPlay, EffectTarget.Hero_Player, AbilityEffect.SummonCard, (AbilityKeywords.CardID, 2));
    /// <summary>
    /// Relies on CardPhrases.tsv having no phrase for this effect and target. If one is added, the
    /// test needs another effect here.
    /// </summary>
    static readonly AbilityRow effectWithoutPhrase =
        Create(TriggerTypes.OnPlay, EffectTarget.Card_Enemy, AbilityEffect.Scry);

    /// <summary>
    /// In the sentences, [S_1_Life] stands for the Life value of the first ability, [T_1] for its trigger, and
    /// [K_1_CardID] for the name of the card that it summons.
    /// </summary>
    public static TheoryData<string, AbilityRow[], CardTypesEnum> Sentences => new()
    {
        { "Deal [S_1_Life] damage to an enemy fighter. Deal [S_2_Life] damage to the fighters beside it.",
            [damageEnemy, damageNeighbours], CardTypesEnum.Spell },
        { "Deal [S_1_Life] damage to an enemy fighter. [T_2]: Stun it.",
            [damageEnemy, stunOnCombo], CardTypesEnum.Spell },
        { "[T_1]: Draw a card. Draw [S_2_Amount] cards.", [drawOneOnDeath, drawTwoOnDeath], CardTypesEnum.Spell },
        { "Give one of your fighters [S_1_Life] Stamina.", [addLife], CardTypesEnum.Spell },
        // A fighter cannot choose itself as the target.
        { "[T_1]: Give another of your fighters [S_1_Life] Stamina.", [addLife], CardTypesEnum.Fighter },
        { "[T_1]: Give this and your other fighters [S_1_Life] Stamina.", [addLifeToAll], CardTypesEnum.Fighter },
        // Not "this and your other fighters", because this fighter has just died.
        { "[T_1]: Give all your fighters [S_1_Life] Stamina.", [addLifeToAllOnDeath], CardTypesEnum.Fighter },
        // The summoned fighter is not affected.
        { "Summon “[K_1_CardID]” (1/1). Give your other fighters [S_2_Life] Stamina.",
            [summonFighter, addLifeToAll], CardTypesEnum.Spell },
    };

    [Theory]
    [MemberData(nameof(Sentences))]
    public void Abilities_are_described_in_sentences(string expected, AbilityRow[] abilities, CardTypesEnum cardType)
    {
        Assert.Equal(expected, Describe(abilities, cardType));
        Assert.Empty(missingPhrases);
    }

    [Fact]
    public void Abilities_are_not_described_if_a_phrase_is_missing()
    {
        // The sentences above describe damageEnemy, so this shows that one missing phrase drops
        // the whole description and not only its own sentence.
        Assert.Null(Describe([damageEnemy, effectWithoutPhrase], CardTypesEnum.Spell));
        Assert.NotEmpty(missingPhrases);
    }

    string? Describe(AbilityRow[] abilities, CardTypesEnum cardType)
    {
        var phrases = new TextTable(Path.Combine(files.Folder, "texts", "CardPhrases.tsv"));
        var describer = new AbilityDescriber(phrases, languageIndex: 0,
            new Dictionary<int, CardRow> { [2] = new() { attack = 1, life = 1 } }, missingPhrases);
        return describer.Describe([.. abilities], cardType);
    }

    /// <summary>
    /// Each keyword can occur only once, because ToDictionary throws on a duplicate key. Without
    /// values the dictionary is empty.
    /// </summary>
    static AbilityRow Create(TriggerTypes trigger, EffectTarget target, AbilityEffect effect,
        params (AbilityKeywords Key, int Value)[] values) =>
        new()
        {
            trigger = trigger, target = target, effect = effect,
            values = values.ToDictionary(value => value.Key, value => value.Value),
        };
}
