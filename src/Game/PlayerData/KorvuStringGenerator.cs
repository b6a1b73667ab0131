/*
 * Builds a text id from a prefix and a number or name, then looks it up through GetLocID. Card and
 * power descriptions also pass through ReplacePlaceholders, which splits the text, lets
 * ReplaceSubString resolve each bracketed piece and joins the results. Those pieces get their
 * values from GetTriggerName and GetKeywordValue, which both find the ability through GetAbility.
 * A runtime card or power takes precedence over the plain id, so the texts follow its current
 * abilities.
 */
namespace Korvu.Game.PlayerData;

/// <summary>Returns texts about cards, powers and abilities in the player's language.</summary>
public static class KorvuStringGenerator
{
    /// <summary>
    /// Compares the result with the text for unknown ids and swaps in a fixed message. The overload
    /// that takes a number returns whatever LocManager gives.
    /// </summary>
    public static string GetLocID(string _locIdString)
    {
        var text = GetLocID(new LocID(_locIdString));
        return text == LocManager.UnknownIdText ? "LocID Does Not Exist" : text;
    }

    public static string GetLocID(int _locId) => LocManager.GetTextViaLocHashID(_locId);

    /// <summary>
    /// The runtime card's id wins over _id: with _id 12 and a runtime card 40, the text id is
    /// CardNameID_40.
    /// </summary>
    public static string GetCardName(int _id, RuntimeCard? _runtimeCard = null) =>
        GetLocID($"CardNameID_{_runtimeCard?.cardId.id ?? _id}");

    public static string GetCardDesc(int _id, RuntimeCard? _runtimeCard = null) =>
        ReplacePlaceholders(GetLocID($"CardDescID_{_runtimeCard?.cardId.id ?? _id}"), _id, _runtimeCard, power: null);

    public static string GetPowerName(int _id, RuntimePower? _runtimePower = null) =>
        GetLocID($"PowerNameID_{_runtimePower?.korvuPowerID ?? _id}");

    /// <summary>
    /// A power is created when none is given, because GetAbility without one would look up _id as a
    /// card.
    /// </summary>
    public static string GetPowerDesc(int _id, RuntimePower? _runtimePower = null) =>
        ReplacePlaceholders(GetLocID($"PowerDescID_{_runtimePower?.korvuPowerID ?? _id}"), _id, card: null,
            _runtimePower ?? AbilityService.instance.CreateRuntimePower(_id));

    public static string GetCardBackName(int _id) => GetLocID($"CardBackID_{_id}");

    public static string GetPassiveName(int _id) => GetLocID($"PassiveNameID_{_id}");

    public static string GetPassiveDesc(int _id) => GetLocID($"PassiveDescID_{_id}");

    /// <summary>Traits and disciplines are also card sets.</summary>
    public static string GetCardSetName(int _id) => GetLocID($"CardSetNameID_{_id}");

    public static string GetCardSetDesc(int _id) => GetLocID($"CardSetDescID_{_id}");

    public static string GetEffectName(int _id) => $"<b>{GetLocID($"EffectNameID_{_id}")}</b>";

    public static string GetEffectDesc(int _id) => GetLocID($"EffectDescID_{_id}");

    /// <param name="_id">The name of a <see cref="TriggerTypes"/> value.</param>
    public static string GetTriggerName(string _id) => $"<b>{GetLocID($"TriggerNameID_{_id}")}</b>";

    public static string GetTriggerDesc(string _id) => GetLocID($"TriggerDescID_{_id}");

    /// <summary>Currently unused.</summary>
    public static string GetTriggerDesc(int _id, RuntimeCard? _runtimeCard = null) =>
        GetTriggerDesc((_runtimeCard?.runtimeAbilities is [var firstAbility, ..] ? firstAbility.triggerType
            : (TriggerTypes)_id).ToString());

    /// <summary>
    /// A number outside these four types gives an empty text.
    /// </summary>
    public static string GetCardTypeName(int _id) => (CardTypesEnum)_id switch
    {
        CardTypesEnum.Fighter => GetLocID(new LocID("DeckBuilding_Fighter")),
        CardTypesEnum.Weapon => GetLocID(new LocID("DeckBuilding_Weapon")),
        CardTypesEnum.Spell => GetLocID(new LocID("DeckBuilding_Spell")),
        CardTypesEnum.KorvPower => GetLocID(new LocID("DeckBuilding_KorvPower")),
        _ => "",
    };

    public static string GetAIMasterName(string disciplineName) => GetLocID($"DisciplineSelect_{disciplineName}Master");

    /// <param name="_index">1 for the first ability.</param>
    public static string GetTriggerName(int _id, int _index, RuntimeCard? _runtimeCard, RuntimePower? _runtimePower) =>
        GetAbility(_id, _index, _runtimeCard, _runtimePower) is var (trigger, _)
        ? GetTriggerName(trigger.ToString()) : "";

    /// <param name="_index">1 for the first ability.</param>
    /// <param name="_type">The name of an <see cref="AbilityKeywords"/> value.</param>
    /// <param name="_number">True returns the keyword's number, and false returns the name for the number.</param>
    public static string GetKeywordValue(int _id, int _index, string _type, bool _number, RuntimeCard? _runtimeCard,
        RuntimePower? _runtimePower)
    {
        // An ability number that does not exist gives an empty text without a warning.
        if (GetAbility(_id, _index, _runtimeCard, _runtimePower) is not var (_, data))
            return "";
        // Parsing is case-sensitive, so a keyword name in a placeholder must use the capitals of
        // the enum.
        Enum.TryParse(_type, out AbilityKeywords keyword);
        // The first entry with the keyword's id wins if the ability has several.
        if (data.data.Find(entry => entry.id == (int)keyword) is not { } keywordData)
        {
            Log.Warning($"Could not find Keyword Data In Ability: {keyword}Card Or Power ID: {_id}");
            return "";
        }
        // The sign is dropped, so -3 is shown as 3. The cast to long matters for the lowest int,
        // whose absolute value does not fit in an int and would make Math.Abs throw.
        if (_number)
            return Math.Abs((long)keywordData.value).ToString();
        // These keywords hold an id that has a name; for others the name is empty.
        return keyword switch
        {
            AbilityKeywords.CardID => GetCardName(keywordData.value),
            AbilityKeywords.CardSet => GetCardSetName(keywordData.value),
            AbilityKeywords.CardType => GetCardTypeName(keywordData.value),
            AbilityKeywords.Passive => GetPassiveName(keywordData.value),
            _ => "",
        };
    }

    /// <summary>
    /// Fills in the details of abilities. For example, <c>[T_1]</c> stands for the trigger of the first ability,
    /// <c>[S_1_Damage]</c> for the damage of that ability (P means the same as S), and <c>[K_1_CardID]</c> for the
    /// name of the card that the ability summons.
    /// </summary>
    internal static string ReplacePlaceholders(string text, int id, RuntimeCard? card, RuntimePower? power) =>
        string.Concat(SplitString(text).Select(piece => ReplaceSubString(id, piece, card, power)));

    /// <summary>A "#" in the text would disappear, because the text is split at each "#".</summary>
    static string[] SplitString(string text) =>
        text.Replace("[", "#[").Replace("]", "]#").Split('#', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Handles one piece from SplitString. For example, "Deal [S_1_Damage] now" arrives as "Deal ",
    /// "[S_1_Damage]" and " now", and only the middle one is replaced.
    /// </summary>
    static string ReplaceSubString(int id, string piece, RuntimeCard? card, RuntimePower? power)
    {
        if (!piece.StartsWith('['))
            return piece;
        // "[S_1_Damage]" becomes "S", "1" and "Damage".
        var parts = piece.Split(['_', '[', ']', ':'], StringSplitOptions.RemoveEmptyEntries);
        // A missing or unreadable number becomes 0, which GetAbility rejects, so the piece turns
        // into an empty text instead of throwing.
        var abilityNumber = int.TryParse(parts.ElementAtOrDefault(1), out var parsedNumber) ? parsedNumber : 0;
        // The character after the bracket picks the kind of placeholder. S, P and K need three
        // parts, and the first part being exactly "K" asks for a name instead of a number. Other
        // letters show as UNKNOWN.
        return piece.ElementAtOrDefault(1) switch
        {
            'T' => GetTriggerName(id, abilityNumber, card, power),
            'S' or 'P' or 'K' => parts.Length < 3 ? ""
                : GetKeywordValue(id, abilityNumber, parts[2], _number: parts[0] != "K", card, power),
            _ => "UNKNOWN",
        };
    }

    /// <summary>
    /// Ability numbers count from 1, so number 1 reads index 0. A number outside the list gives
    /// null.
    /// </summary>
    static (TriggerTypes Trigger, AbilityData Data)? GetAbility(int id, int abilityNumber,
        RuntimeCard? card, RuntimePower? power)
    {
        // A runtime list is final even if it is empty: the method does not go on to the catalog
        // when the number is out of range.
        if ((card?.runtimeAbilities ?? power?.abilities) is { } abilities)
            return abilityNumber > 0 && abilityNumber <= abilities.Count
                ? (abilities[abilityNumber - 1].triggerType, abilities[abilityNumber - 1].data) : null;
        // Without runtime abilities, the id is looked up as a standard card. For an unknown card
        // the count is null, the comparison is false and the result is null.
        var cardAbilities = CardService.instance.GetCard(new CardID(id, _isGold: false))?.abilityData;
        return abilityNumber > 0 && abilityNumber <= cardAbilities?.Count
            ? ((TriggerTypes)cardAbilities[abilityNumber - 1].triggerID, cardAbilities[abilityNumber - 1].abilityData)
            : null;
    }
}
