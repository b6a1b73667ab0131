/*
 * Holds one value that LocManager puts in place of a placeholder such as [0]. A locHashId of 0
 * selects userDefinedSubstringText; any other is looked up each time SubString is read, so the
 * value follows the current language. The Set methods replace one kind of value with the other,
 * and the conversions let callers pass plain numbers, ids and strings.
 */
namespace Korvu.Texts;

/// <summary>The value of a placeholder in a text: a string, a number, or the id of another text.</summary>
public class LocSubstring
{
    public int locHashId;
    public string userDefinedSubstringText = "";

    public bool HasMarkup { get; init; }

    /// <summary>
    /// Only literal strings are escaped, because texts from the tables may contain markup of their
    /// own.
    /// </summary>
    internal bool NeedsEscaping => locHashId == 0 && !HasMarkup;

    public LocSubstring() { }

    public LocSubstring(int id) => locHashId = id;

    public LocSubstring(LocID id) => locHashId = id;

    public LocSubstring(string text) => userDefinedSubstringText = text;

    /// <summary>A locHashId without a text is a plain number to display.</summary>
    public string SubString
    {
        get
        {
            if (locHashId == 0)
                return userDefinedSubstringText;
            var status = LocManager.TryGetTextViaLocHashID(locHashId, out string text);
            // For example, 42 is shown as 42 if no text has that id. After other failures, the
            // message from LocManager is shown.
            return status == LocManager.LocStatus.BadLocHashId ? $"{locHashId}" : text;
        }
    }

    public void Set(int id) => (locHashId, userDefinedSubstringText) = (id, "");

    public void Set(LocID id) => Set((int)id);

    public void Set(string text) => (locHashId, userDefinedSubstringText) = (0, text);

    public static implicit operator LocSubstring(int id) => new(id);

    public static implicit operator LocSubstring(LocID id) => new(id);

    public static implicit operator LocSubstring(string text) => new(text);

    /// <summary>
    /// Gives 0 for a literal string, even for one that contains digits.
    /// </summary>
    public static implicit operator int(LocSubstring substring) => substring.locHashId;

    public static implicit operator LocID(LocSubstring substring) => new(substring.locHashId);

    public static implicit operator string(LocSubstring substring) => substring.SubString;
}
