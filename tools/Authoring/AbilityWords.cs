using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>
/// Puts abilities into words. The sentences and the names of the targets are phrases of the language; this class only
/// knows which phrase says what an ability does. Numbers stay tokens, so that a card in a match shows its own.
/// </summary>
class AbilityWords(TextFile phrases, int language, IReadOnlyDictionary<int, CardRow> cards, ISet<string> missing)
{
    /// <summary>What the abilities of such a card do, or null where the language lacks a phrase. A power is worded like a spell.</summary>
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
        var isOne = values.Where(value => Counts(value.Key)).Select(value => Math.Abs(value.Value)).FirstOrDefault(1) == 1;
        var one = isOne ? ".one" : "";

        // "Aturde a un luchador. Hazle 2 de daño.": some languages put "him" into the verb.
        var whom = Named(abilities, index) ?? $"{ability.target}";
        var isAgain = whom is "It" or "Them" && abilities.Take(index).Any(earlier => earlier.target == ability.target && EffectPhrase(earlier) == effect);
        var sentence = (isAgain ? phrases.Find(language, $"{effect}.More{one}", $"{effect}.More") : null) ?? Phrase(
            $"{effect}.{ability.trigger}.{ability.target}{one}", $"{effect}.{ability.trigger}.{ability.target}",
            $"{effect}.{ability.trigger}", $"{effect}.{whom}{one}", $"{effect}.{whom}",
            $"{effect}.{ability.target}{one}", $"{effect}.{ability.target}", effect + one, effect);
        if (sentence is null)
            return null;

        // A fighter on the mat is one of "all your fighters", but was not there yet when its player chose "one of your fighters".
        // Whoever is summoned comes too late for the rest of the card.
        var own = abilities.Take(index).Any(earlier => earlier.effect == AbilityEffect.SummonCard && earlier.trigger == ability.trigger) ? ".AfterSummon"
            : type == CardTypesEnum.Fighter && ability.trigger != TriggerTypes.OnDeath ? ".OfFighter" : "";
        foreach (var form in (string[])["to", "object", "who"])
            if (sentence.Contains($"{{{form}}}"))
            {
                if (Phrase($"{form}.{ability.trigger}.{whom}", $"{form}.{whom}{own}", $"{form}.{whom}") is not { } target)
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

    static bool Counts(AbilityKeywords key) => key is AbilityKeywords.Life or AbilityKeywords.Amount or AbilityKeywords.Mana or AbilityKeywords.Armor;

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

        // A hero strikes with its weapon, so its attack is the weapon's.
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

    /// <summary>A target that was named before is "it" or "them" from then on.</summary>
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

    /// <summary>Whoever the player chose stays the same for all abilities of a card; who is picked at random does not.</summary>
    static bool IsOne(EffectTarget kind) => kind is EffectTarget.Card_Enemy or EffectTarget.Card_Player or EffectTarget.Card_Any
        or EffectTarget.Any_Enemy or EffectTarget.Any_Player or EffectTarget.Anyone or EffectTarget.Hero_Any or EffectTarget.Hero_Enemy;

    static bool IsGroup(EffectTarget kind) => kind is EffectTarget.Card_Enemy_All or EffectTarget.Card_Player_All or EffectTarget.Card_Everyone;

    static bool IsBesideChosen(EffectTarget kind) => kind is EffectTarget.Card_Any_AdjacentOfTarget
        or EffectTarget.Card_Player_AdjacentOfTarget or EffectTarget.Card_Enemy_AdjacentOfTarget;

    string? Time(Dictionary<AbilityKeywords, int> values)
    {
        if (values.TryGetValue(AbilityKeywords.Delay, out var delay))
            return Phrase($"time.After{delay}");
        return values.TryGetValue(AbilityKeywords.Duration, out var duration) ? Phrase($"time.For{duration}") : "";
    }

    /// <summary>The first of these phrases, the most fitting one named first.</summary>
    string? Phrase(params ReadOnlySpan<string> ids)
    {
        var phrase = phrases.Find(language, ids);
        if (phrase is null)
            missing.Add($"{ids[^1]} in {phrases.LanguageName(language)}");
        return phrase;
    }
}
