namespace Korvu.Texts;

/// <summary>The value of a placeholder: another text, or words that are no text of the table.</summary>
public class LocSubstring
{
    public int locHashId;
    public string userDefinedSubstringText = "";

    /// <summary>Whether the words are markup of our own. Others show as they were written.</summary>
    public bool HasMarkup { get; init; }

    internal bool IsLiteral => locHashId == 0 && !HasMarkup;

    public LocSubstring() { }

    public LocSubstring(int id) => locHashId = id;

    public LocSubstring(LocID id) => locHashId = id;

    public LocSubstring(string text) => userDefinedSubstringText = text;

    /// <summary>
    /// Read anew each time, so that it follows the current language. A number that is no text's id stands for itself.
    /// </summary>
    public string SubString => locHashId == 0 ? userDefinedSubstringText
        : LocManager.TryGetTextViaLocHashID(locHashId, out string text) == LocManager.LocStatus.BadLocHashId
        ? $"{locHashId}" : text;

    public void Set(int id) => (locHashId, userDefinedSubstringText) = (id, "");

    public void Set(LocID id) => Set((int)id);

    public void Set(string text) => (locHashId, userDefinedSubstringText) = (0, text);

    public static implicit operator LocSubstring(int id) => new(id);

    public static implicit operator LocSubstring(LocID id) => new(id);

    public static implicit operator LocSubstring(string text) => new(text);

    public static implicit operator int(LocSubstring substring) => substring.locHashId;

    public static implicit operator LocID(LocSubstring substring) => new(substring.locHashId);

    public static implicit operator string(LocSubstring substring) => substring.SubString;
}
