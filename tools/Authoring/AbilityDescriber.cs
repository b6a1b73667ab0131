using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>
/// Writes the descriptions of cards and powers in one language. The phrases come from a table. Numbers are written as
/// placeholders, because they may change during a match.
/// </summary>
class AbilityDescriber(TextFile phrases, int language, IReadOnlyDictionary<int, CardRow> cards,
    ISet<string> missingPhrases)
{
    /// <summary>
    /// Returns the description of a card with these abilities, or null if the language lacks a phrase. For a power, the
    /// type is Spell.
    /// </summary>
    public string? Describe(List<AbilityRow> abilities, CardTypesEnum type)
    {
        var sentences = new List<string>();
        for (var i = 0; i < abilities.Count; i++)
        {
            if (CreateSentence(abilities, i, type) is not { } sentence)
                return null;
            var hasTriggerName = abilities[i].trigger != TriggerTypes.OnPlay || type != CardTypesEnum.Spell;
            var isNewTrigger = i == 0 || abilities[i].trigger != abilities[i - 1].trigger;
            sentences.Add(hasTriggerName && isNewTrigger ? $"[T_{i + 1}]: {sentence}" : sentence);
        }
        return string.Join(' ', sentences);
    }

    string? CreateSentence(List<AbilityRow> abilities, int index, CardTypesEnum type)
    {
        var ability = abilities[index];
        var values = ability.values;
        var effectId = GetEffectPhraseId(ability);
        var amount = values.Where(value => IsAmount(value.Key))
            .Select(value => Math.Abs(value.Value)).FirstOrDefault(1);
        var singularSuffix = amount == 1 ? ".one" : "";

        // If an earlier ability has named the same target, the sentence uses a pronoun, for example "Stun it".
        var targetId = FindPronoun(abilities, index) ?? $"{ability.target}";
        var isRepeated = targetId is "It" or "Them" && abilities.Take(index).Any(earlier =>
            earlier.target == ability.target && GetEffectPhraseId(earlier) == effectId);
        var sentence = isRepeated
            ? phrases.Find(language, $"{effectId}.More{singularSuffix}", $"{effectId}.More")
            : null;
        sentence ??= FindPhrase(
            $"{effectId}.{ability.trigger}.{ability.target}{singularSuffix}",
            $"{effectId}.{ability.trigger}.{ability.target}", $"{effectId}.{ability.trigger}",
            $"{effectId}.{targetId}{singularSuffix}", $"{effectId}.{targetId}",
            $"{effectId}.{ability.target}{singularSuffix}", $"{effectId}.{ability.target}",
            effectId + singularSuffix, effectId);
        if (sentence is null)
            return null;

        // Some targets have several phrases. A fighter affects "another of your fighters", because it cannot choose
        // itself. After a summon, a card affects "your other fighters", because the summoned ones are not included.
        var hasSummoned = abilities.Take(index).Any(earlier =>
            earlier.effect == AbilityEffect.SummonCard && earlier.trigger == ability.trigger);
        var variantSuffix = hasSummoned ? ".AfterSummon"
            : type == CardTypesEnum.Fighter && ability.trigger != TriggerTypes.OnDeath ? ".OfFighter" : "";
        foreach (var targetForm in (string[])["to", "object", "who"])
            if (sentence.Contains($"{{{targetForm}}}"))
            {
                if (FindPhrase($"{targetForm}.{ability.trigger}.{targetId}", $"{targetForm}.{targetId}{variantSuffix}",
                    $"{targetForm}.{targetId}") is not { } target)
                    return null;
                sentence = sentence.Replace($"{{{targetForm}}}", target);
            }
        if (sentence.Contains("{time}"))
        {
            if (FindTimePhrase(values) is not { } time)
                return null;
            sentence = sentence.Replace("{time}", time);
        }
        if (values.TryGetValue(AbilityKeywords.CardID, out var cardId))
            sentence = sentence.Replace("{body}", $"{cards[cardId].attack}/{cards[cardId].life}");
        if (sentence.Contains("{cards}"))
        {
            if (FindPhrase($"cards.{cardId}") is not { } pluralName)
                return null;
            sentence = sentence.Replace("{cards}", pluralName);
        }
        foreach (var key in values.Keys)
            sentence = sentence.Replace($"{{{key}}}", $"[{(IsShownAsName(key) ? 'K' : 'S')}_{index + 1}_{key}]");
        return sentence.TrimStart();
    }

    static bool IsAmount(AbilityKeywords key) =>
        key is AbilityKeywords.Life or AbilityKeywords.Amount or AbilityKeywords.Mana or AbilityKeywords.Armor;

    static bool IsShownAsName(AbilityKeywords key) => key is AbilityKeywords.CardID or AbilityKeywords.Passive;

    static string GetEffectPhraseId(AbilityRow ability)
    {
        var values = ability.values;
        int GetValue(AbilityKeywords key) => values.GetValueOrDefault(key);

        if (ability.effect == AbilityEffect.Copy)
            return "Copy." + string.Join('.', values.Keys);
        if (ability.effect == AbilityEffect.Equip)
            return values.Count > 1 ? "Equip.Better" : "Equip";
        if (ability.effect == AbilityEffect.AddCardToHand)
            return values.ContainsKey(AbilityKeywords.CardID) ? "AddCardToHand" : "AddCardToHand.Copy";
        if (ability.effect != AbilityEffect.ChangeStats)
            return ability.effect.ToString();

        // A hero's Attack is that of its weapon.
        var isForWeapon = ability.target is EffectTarget.Hero_Player or EffectTarget.Hero_Enemy;
        return (GetValue(AbilityKeywords.Attack), GetValue(AbilityKeywords.Life)) switch
        {
            ( > 0, 0) when isForWeapon => values.ContainsKey(AbilityKeywords.Durability) ? "WeaponLasts" : "Weapon",
            ( > 0, > 0) => "Grow",
            ( > 0, < 0) => "AttackForDamage",
            ( > 0, _) => "Attack",
            ( < 0, _) => "Weaken",
            (_, < 0) => "Damage",
            (_, > 0) => "Stamina",
            _ when values.ContainsKey(AbilityKeywords.Armor) => "Armor",
            _ when values.ContainsKey(AbilityKeywords.Delay) => "Bark.Later",
            _ when values.ContainsKey(AbilityKeywords.Duration) => "Bark.ForNow",
            _ => "Bark",
        };
    }

    /// <summary>
    /// Returns the pronoun for a target that an earlier ability has named: "It", "Them" or "BesideIt". Otherwise null.
    /// </summary>
    static string? FindPronoun(List<AbilityRow> abilities, int index)
    {
        var ability = abilities[index];
        var target = ability.target;
        var earlierTargets = abilities.Take(index)
            .Where(earlier => earlier.trigger == ability.trigger || ability.trigger == TriggerTypes.Combo)
            .Select(earlier => earlier.target)
            .ToList();
        if (earlierTargets.Contains(target) && IsSingleTarget(target))
            return "It";
        if (earlierTargets.Contains(target) && IsGroup(target))
            return "Them";
        return earlierTargets.Exists(IsSingleTarget) && IsBesideTarget(target) ? "BesideIt" : null;
    }

    /// <summary>Whether all abilities of a card with this target affect the same single fighter or hero.</summary>
    static bool IsSingleTarget(EffectTarget target) =>
        target is EffectTarget.Card_Enemy or EffectTarget.Card_Player or EffectTarget.Card_Any
        or EffectTarget.Any_Enemy or EffectTarget.Any_Player or EffectTarget.Anyone
        or EffectTarget.Hero_Any or EffectTarget.Hero_Enemy;

    static bool IsGroup(EffectTarget target) =>
        target is EffectTarget.Card_Enemy_All or EffectTarget.Card_Player_All or EffectTarget.Card_Everyone;

    static bool IsBesideTarget(EffectTarget target) => target is EffectTarget.Card_Any_AdjacentOfTarget
        or EffectTarget.Card_Player_AdjacentOfTarget or EffectTarget.Card_Enemy_AdjacentOfTarget;

    string? FindTimePhrase(Dictionary<AbilityKeywords, int> values)
    {
        if (values.TryGetValue(AbilityKeywords.Delay, out var delay))
            return FindPhrase($"time.After{delay}");
        return values.TryGetValue(AbilityKeywords.Duration, out var duration) ? FindPhrase($"time.For{duration}") : "";
    }

    /// <summary>Finds the first of these phrases that the language has, or notes the last one as missing.</summary>
    string? FindPhrase(params ReadOnlySpan<string> ids)
    {
        var phrase = phrases.Find(language, ids);
        if (phrase is null)
            missingPhrases.Add($"{ids[^1]} in {phrases.GetLanguageName(language)}");
        return phrase;
    }
}
