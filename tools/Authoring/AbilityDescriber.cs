/*
 * Turns the abilities of a card or power into one text in one language. Describe asks
 * CreateSentence for each ability, which builds phrase ids from the effect, trigger and target,
 * looks them up from specific to general, and then fills the placeholders in braces. A phrase that
 * cannot be found is noted in missingPhrases, which the caller owns and may share between
 * describers, and the resulting null travels up to Describe.
 */
using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>
/// Writes the descriptions of cards and powers, with placeholders: [S_1_Life] stands for the Life value of the first
/// ability, [T_1] for the name of this ability's trigger, and [K_1_CardID] for the name of the card that it creates.
/// </summary>
class AbilityDescriber(TextTable phrases, int languageIndex, IReadOnlyDictionary<int, CardRow> cards,
    ISet<string> missingPhrases)
{
    /// <summary>Returns null if a phrase is not translated.</summary>
    /// <param name="cardType">For the abilities of a power, pass <see cref="CardTypesEnum.Spell"/>.</param>
    public string? Describe(List<AbilityRow> abilities, CardTypesEnum cardType)
    {
        var sentences = new List<string>();
        for (var i = 0; i < abilities.Count; i++)
        {
            // One missing phrase discards the whole description, so a text never appears with a
            // sentence left out.
            if (CreateSentence(abilities, i, cardType) is not { } sentence)
                return null;
            // Playing a spell needs no trigger name. Elsewhere the name stands only where the
            // trigger differs from the previous ability's: two OnPlay abilities of a fighter give
            // "[T_1]: A B".
            var needsTriggerName = abilities[i].trigger != TriggerTypes.OnPlay || cardType != CardTypesEnum.Spell;
            var isNewTrigger = i == 0 || abilities[i].trigger != abilities[i - 1].trigger;
            sentences.Add(needsTriggerName && isNewTrigger ? $"[T_{i + 1}]: {sentence}" : sentence);
        }
        return string.Join(' ', sentences);
    }

    string? CreateSentence(List<AbilityRow> abilities, int index, CardTypesEnum cardType)
    {
        var ability = abilities[index];
        var values = ability.values;
        var effectId = GetEffectPhraseId(ability);
        // The absolute value makes a Life of -1 count as 1, so one point of damage takes the
        // singular. An ability without an amount also counts as 1.
        var amount = values.Where(value => IsAmount(value.Key))
            .Select(value => Math.Abs(value.Value)).FirstOrDefault(1);
        var singularSuffix = amount == 1 ? ".one" : "";

        // After "Deal 2 damage to a fighter.", the next sentence can be "Stun it."
        var targetPhraseId = FindPronounId(abilities, index) ?? $"{ability.target}";
        // When the same effect hits the same target again, a phrase with "more" is preferred. It
        // is looked up directly in the table and not through FindPhrase, because a language may do
        // without it and its absence must not be reported.
        var repeatsEarlierEffect = targetPhraseId is "It" or "Them" && abilities.Take(index).Any(earlier =>
            earlier.target == ability.target && GetEffectPhraseId(earlier) == effectId);
        var sentence = repeatsEarlierEffect
            ? phrases.Find(languageIndex, $"{effectId}.More{singularSuffix}", $"{effectId}.More")
            : null;
        // The order decides which wording wins: trigger and target together, then the trigger,
        // then the pronoun, then the full target, then the bare effect. In the pairs that have a
        // singular, it is tried before the plain form, so the table needs ".one" only where the
        // wording differs.
        sentence ??= FindPhrase(
            $"{effectId}.{ability.trigger}.{ability.target}{singularSuffix}",
            $"{effectId}.{ability.trigger}.{ability.target}", $"{effectId}.{ability.trigger}",
            $"{effectId}.{targetPhraseId}{singularSuffix}", $"{effectId}.{targetPhraseId}",
            $"{effectId}.{ability.target}{singularSuffix}", $"{effectId}.{ability.target}",
            effectId + singularSuffix, effectId);
        if (sentence is null)
            return null;

        // Only summons under the same trigger count. They outrank the fighter variant below.
        var hasSummoned = abilities.Take(index).Any(earlier =>
            earlier.effect == AbilityEffect.SummonCard && earlier.trigger == ability.trigger);
        var isFighterOnBoard = cardType == CardTypesEnum.Fighter && ability.trigger != TriggerTypes.OnDeath;
        var variantSuffix =
            hasSummoned ? ".AfterSummon" // "your other fighters"
            : isFighterOnBoard ? ".OfFighter" // "another of your fighters"
            : ""; // "one of your fighters"
        // Only placeholders that the sentence contains are looked up, so a language is not asked
        // for target phrases that it does not use here.
        foreach (var targetPlaceholder in (string[])["to", "object", "who"])
            if (sentence.Contains($"{{{targetPlaceholder}}}"))
            {
                if (FindPhrase($"{targetPlaceholder}.{ability.trigger}.{targetPhraseId}",
                    $"{targetPlaceholder}.{targetPhraseId}{variantSuffix}",
                    $"{targetPlaceholder}.{targetPhraseId}") is not { } targetPhrase)
                    return null;
                sentence = sentence.Replace($"{{{targetPlaceholder}}}", targetPhrase);
            }
        if (sentence.Contains("{time}"))
        {
            // Null means that a phrase is missing, while an empty string means that the ability
            // has no time, and then the placeholder just disappears.
            if (FindTimePhrase(values) is not { } timePhrase)
                return null;
            sentence = sentence.Replace("{time}", timePhrase);
        }
        if (values.TryGetValue(AbilityKeywords.CardID, out var cardId))
        {
            // The created card must be in the dictionary, since the indexer throws for an unknown
            // id.
            var attackAndLife = $"{cards[cardId].attack}/{cards[cardId].life}";
            sentence = sentence.Replace("{body}", attackAndLife);
        }
        if (sentence.Contains("{cards}"))
        {
            if (FindPhrase($"cards.{cardId}") is not { } pluralName)
                return null;
            sentence = sentence.Replace("{cards}", pluralName);
        }
        // For the first ability, "{Life}" becomes "[S_1_Life]" and "{CardID}" becomes
        // "[K_1_CardID]". The number is the position in the list, so reordering abilities requires
        // new texts.
        foreach (var key in values.Keys)
            sentence = sentence.Replace($"{{{key}}}", $"[{(IsShownAsName(key) ? 'K' : 'S')}_{index + 1}_{key}]");
        // A placeholder that was replaced by nothing at the start would leave a leading space.
        return sentence.TrimStart();
    }

    /// <summary>Whether a phrase may need its singular form if this value is 1.</summary>
    static bool IsAmount(AbilityKeywords key) =>
        key is AbilityKeywords.Life or AbilityKeywords.Amount or AbilityKeywords.Mana or AbilityKeywords.Armor;

    static bool IsShownAsName(AbilityKeywords key) => key is AbilityKeywords.CardID or AbilityKeywords.Passive;

    /// <summary>
    /// Returns the first part of the phrase ids. Most effects use their enum name, but ChangeStats
    /// covers many different actions and is split by its values.
    /// </summary>
    static string GetEffectPhraseId(AbilityRow ability)
    {
        var values = ability.values;
        int GetValue(AbilityKeywords key) => values.GetValueOrDefault(key);

        // The keys are joined in the order in which the dictionary lists them, so the id in the
        // table must have the same order.
        if (ability.effect == AbilityEffect.Copy)
            return "Copy." + string.Join('.', values.Keys);
        if (ability.effect == AbilityEffect.Equip)
            return values.Count > 1 ? "Equip.Better" : "Equip";
        if (ability.effect == AbilityEffect.AddCardToHand)
            return values.ContainsKey(AbilityKeywords.CardID) ? "AddCardToHand" : "AddCardToHand.Copy";
        if (ability.effect != AbilityEffect.ChangeStats)
            return ability.effect.ToString();

        var targetsHero = ability.target is EffectTarget.Hero_Player or EffectTarget.Hero_Enemy;
        var gainsDurability = values.ContainsKey(AbilityKeywords.Durability);
        // A missing key counts as 0, and the first matching arm wins. Attack 2 alone is "Weapon"
        // on a hero but "Attack" on another target; Attack 2 with Life -1 is "AttackForDamage";
        // Life -3 alone is "Damage". Armor, Delay and Duration matter only if both numbers are 0.
        return (GetValue(AbilityKeywords.Attack), GetValue(AbilityKeywords.Life)) switch
        {
            ( > 0, 0) when targetsHero => gainsDurability ? "WeaponLasts" : "Weapon",
            ( > 0, > 0) => "Grow",
            ( > 0, < 0) => "AttackForDamage",
            ( > 0, _) => "Attack",
            ( < 0, _) => "Weaken",
            (_, < 0) => "Damage",
            (_, > 0) => "Stamina",
            _ when values.ContainsKey(AbilityKeywords.Armor) => "Armor",
            // The texts call mana "Bark power".
            _ when values.ContainsKey(AbilityKeywords.Delay) => "Bark.Later",
            _ when values.ContainsKey(AbilityKeywords.Duration) => "Bark.ForNow",
            _ => "Bark",
        };
    }

    /// <summary>
    /// Decides whether the target can be named by referring back, and returns null if it must be
    /// named in full. Only earlier abilities with the same trigger count, except that a Combo
    /// ability may refer to any earlier one. Card_Enemy twice gives "It", and Card_Enemy followed
    /// by Card_Enemy_AdjacentOfTarget gives "BesideIt".
    /// </summary>
    static string? FindPronounId(List<AbilityRow> abilities, int index)
    {
        var ability = abilities[index];
        var target = ability.target;
        var earlierTargets = abilities.Take(index)
            .Where(earlier => earlier.trigger == ability.trigger || ability.trigger == TriggerTypes.Combo)
            .Select(earlier => earlier.target)
            .ToList();
        if (earlierTargets.Contains(target) && IsSingleTarget(target))
            return "It";
        if (earlierTargets.Contains(target) && IsGroupTarget(target))
            return "Them";
        return earlierTargets.Exists(IsSingleTarget) && IsNeighbourTarget(target) ? "BesideIt" : null;
    }

    /// <summary>Random targets are not included, because each ability chooses its own.</summary>
    static bool IsSingleTarget(EffectTarget target) =>
        target is EffectTarget.Card_Enemy or EffectTarget.Card_Player or EffectTarget.Card_Any
        or EffectTarget.Any_Enemy or EffectTarget.Any_Player or EffectTarget.Anyone
        or EffectTarget.Hero_Any or EffectTarget.Hero_Enemy;

    static bool IsGroupTarget(EffectTarget target) =>
        target is EffectTarget.Card_Enemy_All or EffectTarget.Card_Player_All or EffectTarget.Card_Everyone;

    static bool IsNeighbourTarget(EffectTarget target) => target is EffectTarget.Card_Any_AdjacentOfTarget
        or EffectTarget.Card_Player_AdjacentOfTarget or EffectTarget.Card_Enemy_AdjacentOfTarget;

    /// <summary>
    /// Delay takes precedence over Duration. The number is part of the id, so a Delay of 2 needs
    /// its own phrase "time.After2".
    /// </summary>
    string? FindTimePhrase(Dictionary<AbilityKeywords, int> values)
    {
        if (values.TryGetValue(AbilityKeywords.Delay, out var delay))
            return FindPhrase($"time.After{delay}");
        return values.TryGetValue(AbilityKeywords.Duration, out var duration) ? FindPhrase($"time.For{duration}") : "";
    }

    /// <summary>
    /// Pass the most general id last: it is the one reported as missing, because adding that phrase
    /// alone would satisfy the lookup.
    /// </summary>
    string? FindPhrase(params ReadOnlySpan<string> ids)
    {
        var phrase = phrases.Find(languageIndex, ids);
        if (phrase is null)
            missingPhrases.Add($"{ids[^1]} in {phrases.GetLanguageName(languageIndex)}");
        return phrase;
    }
}
