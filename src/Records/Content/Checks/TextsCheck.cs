using System.Text.RegularExpressions;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>
/// Checks that every text exists in every language with the same placeholders, and that the placeholders of a card fit
/// its abilities.
/// </summary>
static partial class TextsCheck
{
    const string File = "texts/Loc_Strings.tsv";

    static readonly string[] languages = Enum.GetNames<LocLanguages>();

    public static List<Row<TextRow>> Read(string path, Action<ContentFault> report)
    {
        var rows = new List<Row<TextRow>>();
        if (!System.IO.File.Exists(path))
        {
            report(new(new(File), "The file is missing."));
            return rows;
        }

        var line = 0;
        foreach (var text in System.IO.File.ReadLines(path))
        {
            var cells = text.Split('\t');
            if (++line == 1 && !cells.SequenceEqual([LocHash.EmptyName, .. languages]))
                report(new(new(File, line),
                    $"The header has to be: {LocHash.EmptyName}, {string.Join(", ", languages)}."));
            if (cells.Length != languages.Length + 1)
                report(new(new(File, line), $"It has {cells.Length - 1} texts in place of {languages.Length}."));
            else if (line > 1)
                rows.Add(new(new(File, line), new(cells[0], cells[1..])));
        }
        return rows;
    }

    public static void Run(CheckedContent content)
    {
        foreach (var (line, text) in content.Texts)
        {
            void Fault(string reason) => content.ReportFault(line, $"{text.Id}: {reason}");

            var missing = languages.Where((_, i) => string.IsNullOrWhiteSpace(text.Texts[i])).ToList();
            if (missing.Count > 0)
                Fault($"There is no text in {string.Join(", ", missing)}.");

            var wanted = FindPlaceholders(text.Texts[0]);
            for (var i = 1; i < languages.Length; i++)
            {
                var found = FindPlaceholders(text.Texts[i]);
                if (text.Texts[0].Length > 0 && text.Texts[i].Length > 0 && !found.SetEquals(wanted))
                    Fault($"{languages[i]} has {FormatList(found)} where English has {FormatList(wanted)}.");
            }

            var hindi = Placeholder().Replace(text.Texts[(int)LocLanguages.Hindi].Replace(@"\n", ""), "");
            if (InvalidHindi().Match(hindi) is { Success: true } invalid)
                Fault(invalid.Value[^1] == '\u093C'
                    ? $"The dot of \"{invalid.Value}\" is not joined to its letter. "
                        + "`dotnet run --project tools/Authoring -- texts` does that."
                    : $"Hindi is written without \"{invalid.Value}\".");
        }

        var powers = content.Files.Powers.Select(row => row.Value).DistinctBy(power => power.id)
            .ToDictionary(power => (int)power.id);
        foreach (var (id, text) in content.FindNumberedTexts("CardDescID_"))
            CheckTokens(text, content.CardById.GetValueOrDefault(id)?.abilities);
        foreach (var (id, text) in content.FindNumberedTexts("PowerDescID_"))
            CheckTokens(text, powers.GetValueOrDefault(id)?.abilities);

        void CheckTokens(Row<TextRow> row, List<AbilityRow>? abilities)
        {
            if (abilities is not null)
                foreach (var problem in row.Value.Texts
                    .SelectMany(words => FindTokenProblems(words, abilities)).Distinct())
                    content.ReportFault(row.FileLine, $"{row.Value.Id}: {problem}");
        }
    }

    static HashSet<string> FindPlaceholders(string text) =>
        [.. Placeholder().Matches(text).Select(match => match.Value)];

    static string FormatList(HashSet<string> placeholders) =>
        placeholders.Count == 0 ? "none" : string.Join(" ", placeholders.Order());

    static IEnumerable<string> FindTokenProblems(string words, List<AbilityRow> abilities)
    {
        if (words.Contains('#'))
            yield return "\"#\" disappears from descriptions.";
        foreach (Match match in Placeholder().Matches(words))
        {
            var token = Token().Match(match.Value);
            if (!token.Success)
                yield return $"A description knows no {match.Value}; write [T_1], [S_1_Life] or [K_1_CardID].";
            else if (int.Parse(token.Groups["ability"].Value) is var number && (number < 1 || number > abilities.Count))
                yield return $"{match.Value}: there is no ability {number}.";
            else if (token.Groups["value"] is { Success: true } value
                && !(Enum.TryParse<AbilityKeywords>(value.Value, out var keyword)
                    && abilities[number - 1].values.ContainsKey(keyword)))
                yield return $"{match.Value}: ability {number} has no {value.Value}.";
        }
    }

    [GeneratedRegex(@"\[[^\]]*\]|\{[^}]*\}")]
    private static partial Regex Placeholder();

    // Latin letters belong to untranslated words. A consonant with a dot must be a single character, because an older
    // font does not support it otherwise.
    [GeneratedRegex(@"[^\u0900-\u097F0-9 !?,.():'""‘’“”+×/%–-]|.\u093C(?!\u094D)")]
    private static partial Regex InvalidHindi();

    [GeneratedRegex(@"^\[(?:T_(?<ability>\d{1,3})|[SPK]_(?<ability>\d{1,3})_(?<value>\w+))\]$")]
    private static partial Regex Token();
}
