namespace Korvu.Game.PlayerData;

/// <summary>
/// The names and descriptions of cards, powers and related things in the current language. Placeholders in a
/// description stand for details of an ability. For the first ability, <c>[T_1]</c> is the name of its trigger,
/// <c>[S_1_Damage]</c> or <c>[P_1_Damage]</c> is its damage, and <c>[K_1_CardID]</c> is the name of the card to which
/// it refers.
/// </summary>
public static class KorvuStringGenerator
{
    public static string GetLocID(string _locIdString)
    {
        var text = GetLocID(new LocID(_locIdString));
        return text == LocManager.MissingText ? "LocID Does Not Exist" : text;
    }

    public static string GetLocID(int _locId) => LocManager.GetTextViaLocHashID(_locId);

    public static string GetCardName(int _id, RuntimeCard? _runtimeCard = null) =>
        GetLocID($"CardNameID_{_runtimeCard?.cardId.id ?? _id}");

    public static string GetCardDesc(int _id, RuntimeCard? _runtimeCard = null) =>
        ReplacePlaceholders(GetLocID($"CardDescID_{_runtimeCard?.cardId.id ?? _id}"), _id, _runtimeCard, null);

    public static string GetPowerName(int _id, RuntimePower? _runtimePower = null) =>
        GetLocID($"PowerNameID_{_runtimePower?.korvuPowerID ?? _id}");

    public static string GetPowerDesc(int _id, RuntimePower? _runtimePower = null) =>
        ReplacePlaceholders(GetLocID($"PowerDescID_{_runtimePower?.korvuPowerID ?? _id}"), _id, null,
            _runtimePower ?? AbilityService.instance.CreateRuntimePower(_id));

    public static string GetCardBackName(int _id) => GetLocID($"CardBackID_{_id}");

    public static string GetPassiveName(int _id) => GetLocID($"PassiveNameID_{_id}");

    public static string GetPassiveDesc(int _id) => GetLocID($"PassiveDescID_{_id}");

    /// <summary>Also returns the names of traits and disciplines, because these are card sets.</summary>
    public static string GetCardSetName(int _id) => GetLocID($"CardSetNameID_{_id}");

    public static string GetCardSetDesc(int _id) => GetLocID($"CardSetDescID_{_id}");

    public static string GetEffectName(int _id) => $"<b>{GetLocID($"EffectNameID_{_id}")}</b>";

    public static string GetEffectDesc(int _id) => GetLocID($"EffectDescID_{_id}");

    /// <summary>The parameter is the name of a <see cref="TriggerTypes"/> member.</summary>
    public static string GetTriggerName(string _id) => $"<b>{GetLocID($"TriggerNameID_{_id}")}</b>";

    public static string GetTriggerDesc(string _id) => GetLocID($"TriggerDescID_{_id}");

    /// <summary>Describes the trigger of the card's first ability, or the given trigger if there is none.</summary>
    public static string GetTriggerDesc(int _id, RuntimeCard? _runtimeCard = null) =>
        GetTriggerDesc((_runtimeCard?.runtimeAbilities is [var firstAbility, ..] ? firstAbility.triggerType
            : (TriggerTypes)_id).ToString());

    public static string GetCardTypeName(int _id) => (CardTypesEnum)_id switch
    {
        CardTypesEnum.Fighter => GetLocID(new LocID("DeckBuilding_Fighter")),
        CardTypesEnum.Weapon => GetLocID(new LocID("DeckBuilding_Weapon")),
        CardTypesEnum.Spell => GetLocID(new LocID("DeckBuilding_Spell")),
        CardTypesEnum.KorvPower => GetLocID(new LocID("DeckBuilding_KorvPower")),
        _ => "",
    };

    public static string GetAIMasterName(string disciplineName) => GetLocID($"DisciplineSelect_{disciplineName}Master");

    /// <summary>Returns the name of an ability's trigger. The first ability has the index 1.</summary>
    public static string GetTriggerName(int _id, int _index, RuntimeCard? _runtimeCard, RuntimePower? _runtimePower) =>
        GetAbility(_id, _index, _runtimeCard, _runtimePower) is var (trigger, _)
        ? GetTriggerName(trigger.ToString()) : "";

    /// <summary>
    /// Returns a value of an ability, either as a number without its sign or as the name of the card, card set, card
    /// type or passive with this id. The first ability has the index 1.
    /// </summary>
    public static string GetKeywordValue(int _id, int _index, string _type, bool _number, RuntimeCard? _runtimeCard,
        RuntimePower? _runtimePower)
    {
        if (GetAbility(_id, _index, _runtimeCard, _runtimePower) is not var (_, data))
            return "";
        Enum.TryParse(_type, out AbilityKeywords keyword);
        if (data.data.Find(entry => entry.id == (int)keyword) is not { } stat)
        {
            Log.Warning($"Could not find Keyword Data In Ability: {keyword}Card Or Power ID: {_id}");
            return "";
        }
        if (_number)
            return Math.Abs((long)stat.value).ToString();
        return keyword switch
        {
            AbilityKeywords.CardID => GetCardName(stat.value),
            AbilityKeywords.CardSet => GetCardSetName(stat.value),
            AbilityKeywords.CardType => GetCardTypeName(stat.value),
            AbilityKeywords.Passive => GetPassiveName(stat.value),
            _ => "",
        };
    }

    internal static string ReplacePlaceholders(string text, int id, RuntimeCard? card, RuntimePower? power) =>
        string.Concat(SplitString(text).Select(piece => ReplaceSubString(id, piece, card, power)));

    /// <summary>Splits a text into placeholders and the parts between them. The text must not contain "#".</summary>
    static string[] SplitString(string text) =>
        text.Replace("[", "#[").Replace("]", "]#").Split('#', StringSplitOptions.RemoveEmptyEntries);

    static string ReplaceSubString(int id, string piece, RuntimeCard? card, RuntimePower? power)
    {
        if (!piece.StartsWith('['))
            return piece;
        var parts = piece.Split(['_', '[', ']', ':'], StringSplitOptions.RemoveEmptyEntries);
        var index = int.TryParse(parts.ElementAtOrDefault(1), out var number) ? number : 0;
        return piece.ElementAtOrDefault(1) switch
        {
            'T' => GetTriggerName(id, index, card, power),
            'S' or 'P' or 'K' => parts.Length < 3 ? ""
                : GetKeywordValue(id, index, parts[2], parts[0] != "K", card, power),
            _ => "UNKNOWN",
        };
    }

    static (TriggerTypes Trigger, AbilityData Data)? GetAbility(int id, int index,
        RuntimeCard? card, RuntimePower? power)
    {
        if ((card?.runtimeAbilities ?? power?.abilities) is { } abilities)
            return index > 0 && index <= abilities.Count
                ? (abilities[index - 1].triggerType, abilities[index - 1].data) : null;
        var cardAbilities = CardService.instance.GetCard(new CardID(id, false))?.abilityData;
        return index > 0 && index <= cardAbilities?.Count
            ? ((TriggerTypes)cardAbilities[index - 1].triggerID, cardAbilities[index - 1].abilityData) : null;
    }
}
