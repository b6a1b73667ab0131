using System.Text.RegularExpressions;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>
/// Checks that every text exists in every language with the same placeholders, and that the placeholders in the
/// description of a card or power fit its abilities.
/// </summary>
static partial class TextsCheck
{
    const string Table = "texts/Loc_Strings.tsv";

    static readonly string[] languages = Enum.GetNames<LocLanguages>();

    public static List<Row<TextRow>> Read(string path, Action<ContentFault> report)
    {
        var rows = new List<Row<TextRow>>();
        if (!File.Exists(path))
        {
            report(new(new(Table), "The file is missing."));
            return rows;
        }

        var lineNumber = 0;
        foreach (var line in File.ReadLines(path))
        {
            var cells = line.Split('\t');
            if (++lineNumber == 1 && !cells.SequenceEqual([LocHash.EmptyName, .. languages]))
                report(new(new(Table, lineNumber),
                    $"The header has to be: {LocHash.EmptyName}, {string.Join(", ", languages)}."));
            if (cells.Length != languages.Length + 1)
                report(new(new(Table, lineNumber),
                    $"It has {cells.Length - 1} texts in place of {languages.Length}."));
            else if (lineNumber > 1)
                rows.Add(new(new(Table, lineNumber), new(cells[0], cells[1..])));
        }
        return rows;
    }

    public static void Run(CheckedContent content)
    {
        foreach (var (line, text) in content.Texts)
        {
            void ReportFault(string reason) => content.ReportFault(line, $"{text.Id}: {reason}");

            var missingLanguages = languages.Where((_, i) => string.IsNullOrWhiteSpace(text.Texts[i])).ToList();
            if (missingLanguages.Count > 0)
                ReportFault($"There is no text in {string.Join(", ", missingLanguages)}.");

            var englishPlaceholders = FindPlaceholders(text.Texts[0]);
            for (var i = 1; i < languages.Length; i++)
            {
                var placeholders = FindPlaceholders(text.Texts[i]);
                if (text.Texts[0].Length > 0 && text.Texts[i].Length > 0
                    && !placeholders.SetEquals(englishPlaceholders))
                    ReportFault($"{languages[i]} has {FormatList(placeholders)} "
                        + $"where English has {FormatList(englishPlaceholders)}.");
            }

            var hindi = Placeholder().Replace(text.Texts[(int)LocLanguages.Hindi].Replace(@"\n", ""), "");
            if (InvalidHindi().Match(hindi) is { Success: true } invalid)
                ReportFault(invalid.Value[^1] == '\u093C'
                    ? $"The dot of \"{invalid.Value}\" is not joined to its letter. "
                        + "`dotnet run --project tools/Authoring -- texts` does that."
                    : $"Hindi is written without \"{invalid.Value}\".");
        }

        var powers = content.Files.Powers.Select(row => row.Value).DistinctBy(power => power.id)
            .ToDictionary(power => (int)power.id);
        foreach (var (id, text) in content.FindNumberedTexts("CardDescID_"))
            CheckDescription(text, content.CardById.GetValueOrDefault(id)?.abilities);
        foreach (var (id, text) in content.FindNumberedTexts("PowerDescID_"))
            CheckDescription(text, powers.GetValueOrDefault(id)?.abilities);

        void CheckDescription(Row<TextRow> row, List<AbilityRow>? abilities)
        {
            if (abilities is not null)
                foreach (var problem in row.Value.Texts
                    .SelectMany(description => FindProblems(description, abilities)).Distinct())
                    content.ReportFault(row.FileLine, $"{row.Value.Id}: {problem}");
        }
    }

    static HashSet<string> FindPlaceholders(string text) =>
        [.. Placeholder().Matches(text).Select(match => match.Value)];

    static string FormatList(HashSet<string> placeholders) =>
        placeholders.Count == 0 ? "none" : string.Join(" ", placeholders.Order());

    static IEnumerable<string> FindProblems(string description, List<AbilityRow> abilities)
    {
        if (description.Contains('#'))
            yield return "\"#\" disappears from descriptions.";
        foreach (Match match in Placeholder().Matches(description))
        {
            var token = AbilityPlaceholder().Match(match.Value);
            if (!token.Success)
                yield return $"A description knows no {match.Value}; write [T_1], [S_1_Life] or [K_1_CardID].";
            else if (int.Parse(token.Groups["ability"].Value) is var abilityNumber
                && (abilityNumber < 1 || abilityNumber > abilities.Count))
                yield return $"{match.Value}: there is no ability {abilityNumber}.";
            else if (token.Groups["value"] is { Success: true } value
                && !(Enum.TryParse<AbilityKeywords>(value.Value, out var keyword)
                    && abilities[abilityNumber - 1].values.ContainsKey(keyword)))
                yield return $"{match.Value}: ability {abilityNumber} has no {value.Value}.";
        }
    }

    [GeneratedRegex(@"\[[^\]]*\]|\{[^}]*\}")]
    private static partial Regex Placeholder();

    // Latin letters are invalid because they belong to untranslated words. A letter and its dot must be a single
    // character, because the font cannot combine them.
    [GeneratedRegex(@"[^\u0900-\u097F0-9 !?,.():'""‘’“”+×/%–-]|.\u093C(?!\u094D)")]
    private static partial Regex InvalidHindi();

    [GeneratedRegex(@"^\[(?:T_(?<ability>\d{1,3})|[SPK]_(?<ability>\d{1,3})_(?<value>\w+))\]$")]
    private static partial Regex AbilityPlaceholder();
}
