/*
 * Turns a text id into the string to display. The public lookups all lead to the
 * TryGetTextViaLocHashID that takes a LocStruct and a language, which finds the raw text, fills
 * its placeholders and then adds the colours. Lookups without a language use CurrentLanguage. When
 * a lookup fails, the output is still a string, either UnknownIdText or a message that names the
 * row, and GetTextViaLocHashID returns it without the status.
 */
using System.Numerics;

namespace Korvu.Texts;

/// <summary>Looks up texts by their ids. Must be used on the main thread.</summary>
public static partial class LocManager
{
    public const string UnknownIdText = "LocIDNULL";

    public enum LocStatus { Success = 0, BadLocHashId = 1, BadLocTableLine = 2, NoTextFoundForLanguage = 3 }

    public static string GetTextViaLocHashID(int _locHashId) => GetTextViaLocHashID(_locHashId, CurrentLanguage);

    public static string GetTextViaLocHashID(int _locHashId, LocLanguages _language) =>
        GetTextViaLocHashID(new LocStruct(new LocID(_locHashId)), _language);

    public static string GetTextViaLocHashID(LocStruct _locStruct) => GetTextViaLocHashID(_locStruct, CurrentLanguage);

    public static string GetTextViaLocHashID(LocStruct _locStruct, LocLanguages _language)
    {
        TryGetTextViaLocHashID(_locStruct, _language, out var text);
        return text;
    }

    public static LocStatus TryGetTextViaLocHashID(int _locHashId, out string _output) =>
        TryGetTextViaLocHashID(new LocStruct(new LocID(_locHashId)), CurrentLanguage, out _output);

    public static LocStatus TryGetTextViaLocHashID(LocStruct _locStruct, out string _textOutput) =>
        TryGetTextViaLocHashID(_locStruct, CurrentLanguage, out _textOutput);

    public static LocStatus TryGetTextViaLocHashID(LocStruct _locStruct, LocLanguages _language, out string _textOutput)
    {
        var status = FindText(_locStruct.locId, _language, out _textOutput);
        // The message of a failed lookup gets no values or colours.
        if (status != LocStatus.Success)
            return status;
        // Values go in before the colours are applied, so {0} or {/} in a value that is not
        // escaped also becomes a colour tag.
        if (_locStruct.locSubstrings is { } substrings)
            _textOutput = FillPlaceholders(_textOutput, substrings);
        if (_locStruct.highlightedTextColours is { } colours)
            _textOutput = Highlight(_textOutput, colours);
        return status;
    }

    /// <summary>Disables markup in a player's text with an invisible character.</summary>
    public static string EscapeMarkup(string text) => text.Replace("<", "<\u2060").Replace("{", "{\u2060");

    static LocStatus FindText(int textId, LocLanguages language, out string text)
    {
        if (!TryFindRow(textId, out var tableIndex, out var rowIndex))
        {
            text = UnknownIdText;
            return LocStatus.BadLocHashId;
        }
        // Row 0 is the header with the names of the languages, so an id that leads there means the
        // empty text and is not an error.
        if (rowIndex == 0)
        {
            text = "";
            return LocStatus.Success;
        }

        var rows = AllLanguageStrings.ElementAtOrDefault(tableIndex);
        // The row number can come from the build and not from the loaded table, so a shorter table
        // may not have that row.
        if (rows is null || rowIndex >= rows.Length)
        {
            text = $"Bad Row ID. Searched for Row {rowIndex}, but could not find it "
                + $"in the {TableNames[tableIndex]}.csv file. "
                + "Please double check you haven't removed it. "
                + "You can likely fix this issue by reimporting the Localisation Table File from Google.";
            return LocStatus.BadLocTableLine;
        }

        text = rows[rowIndex].Get(language);
        if (text.Length > 0)
            return LocStatus.Success;
        text = $"Row {rowIndex} does not contain any text for Language [{language}] "
            + $"in the {LocStringsTableFullFileName} file. Please insert some data. "
            + "You might be able to fix this issue by reimporting the Localisation Table File from Google.";
        return LocStatus.NoTextFoundForLanguage;
    }

    /// <summary>
    /// Replaces [0] with the first value, [1] with the second and so on, wherever they occur. An
    /// empty value leaves its placeholder in the text.
    /// </summary>
    static string FillPlaceholders(string text, LocSubstring[] substrings)
    {
        for (var i = 0; i < substrings.Length; i++)
        {
            var value = substrings[i].NeedsEscaping ? EscapeMarkup(substrings[i].SubString) : substrings[i].SubString;
            if (value.Length > 0)
                text = text.Replace($"[{i}]", value);
        }
        return text;
    }

    /// <summary>In the text, {0}, {1} and so on start a colour, and {/} ends a colour.</summary>
    static string Highlight(string text, Vector4[] colours)
    {
        for (var i = 0; i < colours.Length; i++)
        {
            var colour = colours[i];
            // For example, the first colour with the channels 1, 0.5, 0 and 1 replaces {0} with a
            // tag for FF8000FF.
            text = text.Replace($"{{{i}}}", $"<color=#{Hex(colour.X)}{Hex(colour.Y)}{Hex(colour.Z)}{Hex(colour.W)}>");
        }
        return text.Replace("{/}", "</color>");

        // A channel must lie between 0 and 1 to give two digits. Rounding up turns 0.5 into 127.5
        // and then 128, which is 80 in hexadecimal.
        static string Hex(float channel) => ((int)MathF.Ceiling(channel * 255)).ToString("X2");
    }
}
