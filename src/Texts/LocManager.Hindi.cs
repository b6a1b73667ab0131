namespace Korvu.Texts;

// Converts Hindi texts for the old font Kruti Dev 010, which shows Hindi letters instead of Latin ones.
public static partial class LocManager
{
    // A halant marks a consonant without a vowel. A reph is an r without a vowel.
    const char Halant = '\u094D', ShortI = '\u093F';
    const string Reph = "\u0930\u094D";
    const char KrutiDevShortI = 'f', KrutiDevReph = 'Z';

    // The ':' among these Hindi signs is the visarga, which the texts write as a colon.
    const string SignsAfterConsonants =
        "\u093E\u093F\u0940\u0941\u0942\u0943\u0947\u0948\u094B\u094C\u0902:\u0901\u0945";

    // Keep this order. For example, an x in the text must be replaced before a later row writes x for ग. Longer
    // sequences of letters must be replaced before their parts.
    static readonly (string Letters, string FontCharacters)[] KrutiDevReplacements =
    [
        ("‘", "^"), ("’", "*"), ("“", "Þ"), ("”", "ß"), ("(", "¼"), (")", "½"), ("{", "¿"), ("}", "À"), ("=", "¾"),
        ("।", "A"), ("?", "\\"), ("-", "&"), ("µ", "&"), ("॰", "Œ"), (",", "]"), (".", "-"), ("\u094D ", "~ "),
        ("०", "å"), ("१", "ƒ"), ("२", "„"), ("३", "…"), ("४", "†"), ("५", "‡"), ("६", "ˆ"), ("७", "‰"), ("८", "Š"),
        ("९", "‹"),
        ("x", "Û"), (":", "%"),
        ("ल्म", "Ye"), ("ङ", "³"), ("ऩ", "u+"), ("ऱ", "j+"), ("य़", ";+"), ("ग़", "x+"), ("ड़", "M+"), ("ढ़", "<+"),
        ("ख़्य", "[+;"), ("ख़्", "[+"), ("ख़", "[k+"), ("क़्य", "D+;"), ("क़्", "D+"), ("क़", "d+"), ("फ़्", "¶+"),
        ("फ़", "Q+"), ("ज़्य", "T+;"), ("ज़्", "T+"), ("ज़", "t+"), ("त्त्", "Ù"), ("त्त", "Ùk"), ("क्त", "Dr"),
        ("दृ", "–"), ("कृ", "—"), ("ह्न", "à"), ("ह्य", "á"), ("हृ", "â"), ("ह्म", "ã"), ("ह्र", "ºz"), ("ह्", "º"),
        ("द्द", "í"), ("क्ष्", "{"), ("क्ष", "{k"), ("त्र्", "«"), ("त्र", "="), ("ज्ञ", "K"), ("छ्य", "Nî"),
        ("ट्य", "Vî"), ("ठ्य", "Bî"), ("ड्य", "Mî"), ("ढ्य", "<î"), ("द्य", "|"), ("द्व", "}"), ("श्र", "J"),
        ("ट्र", "Vª"), ("ड्र", "Mª"), ("ढ्र", "<ªª"), ("छ्र", "Nª"), ("क्र", "Ø"), ("फ्र", "Ý"), ("द्र", "æ"),
        ("प्र", "ç"), ("ग्र", "xz"), ("रु", "#"), ("रू", ":"), ("\u094Dर", "z"),
        ("ओ", "vks"), ("औ", "vkS"), ("आ", "vk"), ("अ", "v"), ("ई", "bZ"), ("इ", "b"), ("उ", "m"), ("ऊ", "Å"),
        ("ऐ", ",s"), ("ए", ","), ("ऋ", "_"),
        ("क्", "D"), ("क", "d"), ("ख्", "["), ("ख", "[k"), ("ग्", "X"), ("ग", "x"), ("घ्", "?"),
        ("घ", "?k"), ("ङ", "³"), ("चै", "pkS"), ("च्", "P"), ("च", "p"), ("छ", "N"), ("ज्", "T"), ("ज", "t"),
        ("झ्", "÷"), ("झ", ">"), ("ञ", "¥"), ("ट्ट", "ê"), ("ट्ठ", "ë"), ("ट", "V"), ("ठ", "B"), ("ड्ड", "ì"),
        ("ड्ढ", "ï"), ("ड", "M"), ("ढ", "<"), ("ण्", "."), ("ण", ".k"), ("त्", "R"), ("त", "r"), ("थ्", "F"),
        ("थ", "Fk"), ("द्ध", ")"), ("द", "n"), ("ध्", "/"), ("ध", "/k"), ("न्", "U"), ("न", "u"), ("प्", "I"),
        ("प", "i"), ("फ्", "¶"), ("फ", "Q"), ("ब्", "C"), ("ब", "c"), ("भ्", "H"), ("भ", "Hk"), ("म्", "E"), ("म", "e"),
        ("य्", "¸"), ("य", ";"), ("र", "j"), ("ल्", "Y"), ("ल", "y"), ("ळ", "G"), ("व्", "O"), ("व", "o"), ("श्", "'"),
        ("श", "'k"), ("ष्", "\""), ("ष", "\"k"), ("स्", "L"), ("स", "l"), ("ह", "g"),
        ("ऑ", "v‚"), ("\u0949", "‚"), ("\u094B", "ks"), ("\u094C", "kS"), ("\u093E", "k"), ("\u0940", "h"),
        ("\u0941", "q"), ("\u0942", "w"), ("\u0943", "`"), ("\u0947", "s"), ("\u0948", "S"), ("\u0902", "a"),
        ("\u0901", "¡"), ("\u0903", "%"), ("\u0945", "W"), ("ऽ", "·"), ("\u094D ", "~ "), ("\u094D", "~"),
    ];

    /// <summary>Converts Unicode text to the characters of Kruti Dev 010.</summary>
    public static string GetCorrectedHindiText(string unicode_substring)
    {
        var text = ReplaceQuotes(unicode_substring, '\'', opening: '^', closing: '*');
        // Straight quotes become the same two characters as “ and ”, but in reverse order. The reason is unknown.
        text = ReplaceQuotes(text, '"', opening: 'ß', closing: 'Þ');
        text = MoveShortI(text);
        text = MoveReph(text);
        foreach (var (letters, fontCharacters) in KrutiDevReplacements)
            text = text.Replace(letters, fontCharacters);
        return text;
    }

    static string ReplaceQuotes(string text, char quote, char opening, char closing)
    {
        var isInsideQuotes = false;
        return string.Concat(text.Select(character =>
        {
            if (character != quote)
                return character;
            isInsideQuotes = !isInsideQuotes;
            return isInsideQuotes ? opening : closing;
        }));
    }

    /// <summary>The short i is spoken after its consonants but written before them.</summary>
    static string MoveShortI(string text)
    {
        for (var index = text.IndexOf(ShortI); index >= 0; index = text.IndexOf(ShortI, index + 1))
        {
            if (index == 0)
                continue;
            var consonant = text[index - 1];
            text = text.Replace($"{consonant}{ShortI}", $"{KrutiDevShortI}{consonant}");
            int halantIndex;
            while ((halantIndex = text.IndexOf($"{Halant}{KrutiDevShortI}{consonant}", StringComparison.Ordinal)) > 0)
                text = text.Replace($"{text[halantIndex - 1]}{Halant}{KrutiDevShortI}{consonant}",
                    $"{KrutiDevShortI}{text[halantIndex - 1]}{Halant}{consonant}");
        }
        return text;
    }

    /// <summary>A reph is spoken before its syllable, but written as a hook after it.</summary>
    static string MoveReph(string text)
    {
        for (var index = text.IndexOf(Reph, StringComparison.Ordinal); index > 0;
            index = text.IndexOf(Reph, index, StringComparison.Ordinal))
        {
            var (syllableStart, syllableEnd) = (index + 2, index + 3);
            if (syllableStart >= text.Length || char.IsWhiteSpace(text[syllableStart]))
            {
                index = syllableStart;
                continue;
            }
            if (syllableEnd + 1 < text.Length && text[syllableEnd] == Halant)
                syllableEnd += 2;
            while (syllableEnd < text.Length && SignsAfterConsonants.Contains(text[syllableEnd]))
                syllableEnd++;
            var syllable = text[syllableStart..syllableEnd];
            text = text.Replace(Reph + syllable, syllable + KrutiDevReph);
        }
        return text;
    }
}
