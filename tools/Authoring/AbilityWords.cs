using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>
/// Describes abilities in the words of a language. It finds the phrases that fit an ability. The phrases themselves
/// stand in a table. Numbers stay placeholders, since they may change in a match.
/// </summary>
class AbilityWords(TextFile phrases, int language, IReadOnlyDictionary<int, CardRow> cards, ISet<string> missing)
{
    /// <summary>
    /// Describes what a card of this type does. Null if the language lacks a phrase. For a power, the type is a spell.
    /// </summary>
    public string? Describe(List<AbilityRow> abilities, CardTypesEnum type)
    {
        var sentences = new List<string>();
        for (var i = 0; i < abilities.Count; i++)
        {
            if (Sentence(abilities, i, type) is not { } sentence)
                return null;
            var isTitled = abilities[i].trigger != TriggerTypes.OnPlay || type != CardTypesEnum.Spell;
            var isNewTitle = i == 0 || abilities[i].trigger != abilities[i - 1].trigger;
            sentences.Add(isTitled && isNewTitle ? $"[T_{i + 1}]: {sentence}" : sentence);
        }
        return string.Join(' ', sentences);
    }

    string? Sentence(List<AbilityRow> abilities, int index, CardTypesEnum type)
    {
        var ability = abilities[index];
        var values = ability.values;
        var effect = EffectPhrase(ability);
        var amount = values.Where(value => Counts(value.Key)).Select(value => Math.Abs(value.Value)).FirstOrDefault(1);
        var one = amount == 1 ? ".one" : "";

        // Some languages join "him" to the verb, as in "Aturde a un luchador. Hazle 2 de daño."
        var whom = Named(abilities, index) ?? $"{ability.target}";
        var isAgain = whom is "It" or "Them" && abilities.Take(index).Any(earlier =>
            earlier.target == ability.target && EffectPhrase(earlier) == effect);
        var sentence = (isAgain ? phrases.Find(language, $"{effect}.More{one}", $"{effect}.More") : null) ?? Phrase(
            $"{effect}.{ability.trigger}.{ability.target}{one}", $"{effect}.{ability.trigger}.{ability.target}",
            $"{effect}.{ability.trigger}", $"{effect}.{whom}{one}", $"{effect}.{whom}",
            $"{effect}.{ability.target}{one}", $"{effect}.{ability.target}", effect + one, effect);
        if (sentence is null)
            return null;

        // "All your fighters" includes the fighter with this ability, but "one of your fighters" does not, since
        // the player chooses before the fighter arrives. Fighters that the card has just summoned are never
        // included.
        var hasSummoned = abilities.Take(index).Any(earlier =>
            earlier.effect == AbilityEffect.SummonCard && earlier.trigger == ability.trigger);
        var own = hasSummoned ? ".AfterSummon"
            : type == CardTypesEnum.Fighter && ability.trigger != TriggerTypes.OnDeath ? ".OfFighter" : "";
        foreach (var form in (string[])["to", "object", "who"])
            if (sentence.Contains($"{{{form}}}"))
            {
                if (Phrase($"{form}.{ability.trigger}.{whom}", $"{form}.{whom}{own}", $"{form}.{whom}")
                    is not { } target)
                    return null;
                sentence = sentence.Replace($"{{{form}}}", target);
            }
        if (sentence.Contains("{time}"))
        {
            if (Time(values) is not { } time)
                return null;
            sentence = sentence.Replace("{time}", time);
        }
        if (values.TryGetValue(AbilityKeywords.CardID, out var id))
            sentence = sentence.Replace("{body}", $"{cards[id].attack}/{cards[id].life}");
        if (sentence.Contains("{cards}"))
        {
            if (Phrase($"cards.{id}") is not { } several)
                return null;
            sentence = sentence.Replace("{cards}", several);
        }
        foreach (var key in values.Keys)
            sentence = sentence.Replace($"{{{key}}}", $"[{(IsName(key) ? 'K' : 'S')}_{index + 1}_{key}]");
        return sentence.TrimStart();
    }

    static bool Counts(AbilityKeywords key) =>
        key is AbilityKeywords.Life or AbilityKeywords.Amount or AbilityKeywords.Mana or AbilityKeywords.Armor;

    static bool IsName(AbilityKeywords key) => key is AbilityKeywords.CardID or AbilityKeywords.Passive;

    static string EffectPhrase(AbilityRow ability)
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

        // A hero has no Attack but that of its weapon.
        var strikes = ability.target is EffectTarget.Hero_Player or EffectTarget.Hero_Enemy;
        return (Value(AbilityKeywords.Attack), Value(AbilityKeywords.Life)) switch
        {
            ( > 0, 0) when strikes => values.ContainsKey(AbilityKeywords.Durability) ? "WeaponLasts" : "Weapon",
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

    /// <summary>If an earlier ability has named the same target, it is "it" or "them" here.</summary>
    static string? Named(List<AbilityRow> abilities, int index)
    {
        var ability = abilities[index];
        var kind = ability.target;
        var earlier = abilities.Take(index)
            .Where(earlier => earlier.trigger == ability.trigger || ability.trigger == TriggerTypes.Combo)
            .Select(earlier => earlier.target)
            .ToList();
        if (earlier.Contains(kind) && IsOne(kind))
            return "It";
        if (earlier.Contains(kind) && IsGroup(kind))
            return "Them";
        return earlier.Exists(IsOne) && IsBesideChosen(kind) ? "BesideIt" : null;
    }

    /// <summary>
    /// Whether all abilities of a card with this kind of target reach the same one. That is so if the player chooses
    /// it.
    /// </summary>
    static bool IsOne(EffectTarget kind) =>
        kind is EffectTarget.Card_Enemy or EffectTarget.Card_Player or EffectTarget.Card_Any
        or EffectTarget.Any_Enemy or EffectTarget.Any_Player or EffectTarget.Anyone
        or EffectTarget.Hero_Any or EffectTarget.Hero_Enemy;

    static bool IsGroup(EffectTarget kind) =>
        kind is EffectTarget.Card_Enemy_All or EffectTarget.Card_Player_All or EffectTarget.Card_Everyone;

    static bool IsBesideChosen(EffectTarget kind) => kind is EffectTarget.Card_Any_AdjacentOfTarget
        or EffectTarget.Card_Player_AdjacentOfTarget or EffectTarget.Card_Enemy_AdjacentOfTarget;

    string? Time(Dictionary<AbilityKeywords, int> values)
    {
        if (values.TryGetValue(AbilityKeywords.Delay, out var delay))
            return Phrase($"time.After{delay}");
        return values.TryGetValue(AbilityKeywords.Duration, out var duration) ? Phrase($"time.For{duration}") : "";
    }

    /// <summary>Finds the first of these phrases that the language has.</summary>
    string? Phrase(params ReadOnlySpan<string> ids)
    {
        var phrase = phrases.Find(language, ids);
        if (phrase is null)
            missing.Add($"{ids[^1]} in {phrases.LanguageName(language)}");
        return phrase;
    }
}
