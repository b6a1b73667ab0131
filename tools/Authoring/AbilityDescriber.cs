using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>
/// Writes the descriptions of cards and powers in one language. The phrases come from a table. Numbers are written as
/// placeholders, because they may change during a match.
/// </summary>
class AbilityDescriber(TextFile phrases, int language, IReadOnlyDictionary<int, CardRow> cards, ISet<string> missing)
{
    /// <summary>
    /// Returns the description of a card of this type, or null if the language lacks a phrase. A power counts as a
    /// spell.
    /// </summary>
    public string? Describe(List<AbilityRow> abilities, CardTypesEnum type)
    {
        var sentences = new List<string>();
        for (var i = 0; i < abilities.Count; i++)
        {
            if (CreateSentence(abilities, i, type) is not { } sentence)
                return null;
            var isTitled = abilities[i].trigger != TriggerTypes.OnPlay || type != CardTypesEnum.Spell;
            var isNewTitle = i == 0 || abilities[i].trigger != abilities[i - 1].trigger;
            sentences.Add(isTitled && isNewTitle ? $"[T_{i + 1}]: {sentence}" : sentence);
        }
        return string.Join(' ', sentences);
    }

    string? CreateSentence(List<AbilityRow> abilities, int index, CardTypesEnum type)
    {
        var ability = abilities[index];
        var values = ability.values;
        var effect = GetEffectPhraseId(ability);
        var amount = values.Where(value => IsAmount(value.Key))
            .Select(value => Math.Abs(value.Value)).FirstOrDefault(1);
        var one = amount == 1 ? ".one" : "";

        // If an earlier ability has named the same target, the sentence uses a pronoun, for example "Stun it".
        var targetId = FindPronoun(abilities, index) ?? $"{ability.target}";
        var isAgain = targetId is "It" or "Them" && abilities.Take(index).Any(earlier =>
            earlier.target == ability.target && GetEffectPhraseId(earlier) == effect);
        var sentence = (isAgain ? phrases.Find(language, $"{effect}.More{one}", $"{effect}.More") : null) ?? FindPhrase(
            $"{effect}.{ability.trigger}.{ability.target}{one}", $"{effect}.{ability.trigger}.{ability.target}",
            $"{effect}.{ability.trigger}", $"{effect}.{targetId}{one}", $"{effect}.{targetId}",
            $"{effect}.{ability.target}{one}", $"{effect}.{ability.target}", effect + one, effect);
        if (sentence is null)
            return null;

        // Some phrases depend on the card. "All your fighters" includes a fighter that has this ability, but "one of
        // your fighters" does not, because the player chooses before this fighter is on the board. Fighters that the
        // same card has summoned are never included.
        var hasSummoned = abilities.Take(index).Any(earlier =>
            earlier.effect == AbilityEffect.SummonCard && earlier.trigger == ability.trigger);
        var own = hasSummoned ? ".AfterSummon"
            : type == CardTypesEnum.Fighter && ability.trigger != TriggerTypes.OnDeath ? ".OfFighter" : "";
        foreach (var form in (string[])["to", "object", "who"])
            if (sentence.Contains($"{{{form}}}"))
            {
                if (FindPhrase($"{form}.{ability.trigger}.{targetId}", $"{form}.{targetId}{own}", $"{form}.{targetId}")
                    is not { } target)
                    return null;
                sentence = sentence.Replace($"{{{form}}}", target);
            }
        if (sentence.Contains("{time}"))
        {
            if (FindTimePhrase(values) is not { } time)
                return null;
            sentence = sentence.Replace("{time}", time);
        }
        if (values.TryGetValue(AbilityKeywords.CardID, out var id))
            sentence = sentence.Replace("{body}", $"{cards[id].attack}/{cards[id].life}");
        if (sentence.Contains("{cards}"))
        {
            if (FindPhrase($"cards.{id}") is not { } several)
                return null;
            sentence = sentence.Replace("{cards}", several);
        }
        foreach (var key in values.Keys)
            sentence = sentence.Replace($"{{{key}}}", $"[{(IsName(key) ? 'K' : 'S')}_{index + 1}_{key}]");
        return sentence.TrimStart();
    }

    static bool IsAmount(AbilityKeywords key) =>
        key is AbilityKeywords.Life or AbilityKeywords.Amount or AbilityKeywords.Mana or AbilityKeywords.Armor;

    static bool IsName(AbilityKeywords key) => key is AbilityKeywords.CardID or AbilityKeywords.Passive;

    static string GetEffectPhraseId(AbilityRow ability)
    {
        var values = ability.values;
        int Value(AbilityKeywords key) => values.GetValueOrDefault(key);

        if (ability.effect == AbilityEffect.Copy)
            return "Copy." + string.Join('.', values.Keys);
        if (ability.effect == AbilityEffect.Equip)
            return values.Count > 1 ? "Equip.Better" : "Equip";
        if (ability.effect == AbilityEffect.AddCardToHand)
            return values.ContainsKey(AbilityKeywords.CardID) ? "AddCardToHand" : "AddCardToHand.Copy";
        if (ability.effect != AbilityEffect.ChangeStats)
            return ability.effect.ToString();

        // A hero's Attack is that of his weapon.
        var isForWeapon = ability.target is EffectTarget.Hero_Player or EffectTarget.Hero_Enemy;
        return (Value(AbilityKeywords.Attack), Value(AbilityKeywords.Life)) switch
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
        var kind = ability.target;
        var earlier = abilities.Take(index)
            .Where(earlier => earlier.trigger == ability.trigger || ability.trigger == TriggerTypes.Combo)
            .Select(earlier => earlier.target)
            .ToList();
        if (earlier.Contains(kind) && IsSingleTarget(kind))
            return "It";
        if (earlier.Contains(kind) && IsGroup(kind))
            return "Them";
        return earlier.Exists(IsSingleTarget) && IsBesideChosen(kind) ? "BesideIt" : null;
    }

    /// <summary>
    /// Whether all abilities of a card with this kind of target have the same target, because the player chooses it.
    /// </summary>
    static bool IsSingleTarget(EffectTarget kind) =>
        kind is EffectTarget.Card_Enemy or EffectTarget.Card_Player or EffectTarget.Card_Any
        or EffectTarget.Any_Enemy or EffectTarget.Any_Player or EffectTarget.Anyone
        or EffectTarget.Hero_Any or EffectTarget.Hero_Enemy;

    static bool IsGroup(EffectTarget kind) =>
        kind is EffectTarget.Card_Enemy_All or EffectTarget.Card_Player_All or EffectTarget.Card_Everyone;

    static bool IsBesideChosen(EffectTarget kind) => kind is EffectTarget.Card_Any_AdjacentOfTarget
        or EffectTarget.Card_Player_AdjacentOfTarget or EffectTarget.Card_Enemy_AdjacentOfTarget;

    string? FindTimePhrase(Dictionary<AbilityKeywords, int> values)
    {
        if (values.TryGetValue(AbilityKeywords.Delay, out var delay))
            return FindPhrase($"time.After{delay}");
        return values.TryGetValue(AbilityKeywords.Duration, out var duration) ? FindPhrase($"time.For{duration}") : "";
    }

    /// <summary>Returns the first of these phrases that exists in the language. Remembers a missing phrase.</summary>
    string? FindPhrase(params ReadOnlySpan<string> ids)
    {
        var phrase = phrases.Find(language, ids);
        if (phrase is null)
            missing.Add($"{ids[^1]} in {phrases.LanguageName(language)}");
        return phrase;
    }
}
