/*
 * Reads the tab-separated file of translations and checks the texts in it. Read turns lines into
 * rows and drops those with a wrong number of cells, and Run relies on this when it indexes the
 * translations by language. Run first compares the languages of a text with each other and checks
 * the Hindi spelling. It then looks up the card or power that a description belongs to, and
 * FindFaults tests the placeholders of the description against its abilities.
 */
using System.Text.RegularExpressions;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

static partial class TextsCheck
{
    const string TextsFile = "texts/Loc_Strings.tsv";

    /// <summary>
    /// Sets the order of the columns: the position of a name here is the index of its text in
    /// Translations. Run also uses (int)LocLanguages.Hindi as such an index, so the enum has to
    /// count up from 0 without gaps.
    /// </summary>
    static readonly string[] languages = Enum.GetNames<LocLanguages>();

    /// <summary>
    /// Faults go to the callback and reading continues, so one call finds the bad lines of the
    /// whole file. A missing file gives one fault and an empty list.
    /// </summary>
    public static List<RowWithLineNumber<TextRow>> Read(string path, Action<ContentFault> report)
    {
        var rows = new List<RowWithLineNumber<TextRow>>();
        if (!File.Exists(path))
        {
            report(new ContentFault(new FileLine(TextsFile), "The file is missing."));
            return rows;
        }

        var lineNumber = 0;
        foreach (var line in File.ReadLines(path))
        {
            var cells = line.Split('\t');
            // LocIDs.Empty_Loc_String is generated from the heading of the first column. Do not change this heading.
            if (++lineNumber == 1 && !cells.SequenceEqual([LocHash.EmptyTextName, .. languages]))
                report(new ContentFault(new FileLine(TextsFile, lineNumber),
                    $"The header has to be: {LocHash.EmptyTextName}, {string.Join(", ", languages)}."));
            // Counts the cells of the header too, so a header that lacks a column gets two faults.
            // An empty line splits into one cell and is reported as having 0 texts.
            if (cells.Length != languages.Length + 1)
                report(new ContentFault(new FileLine(TextsFile, lineNumber),
                    $"It has {cells.Length - 1} texts in place of {languages.Length}."));
            else if (lineNumber > 1)
                rows.Add(new(new FileLine(TextsFile, lineNumber), new TextRow(cells[0], cells[1..])));
        }
        return rows;
    }

    public static void Run(ContentUnderCheck content)
    {
        foreach (var (fileLine, text) in content.Texts)
        {
            void ReportFault(string reason) => content.ReportFault(fileLine, $"{text.Id}: {reason}");

            var missingLanguages =
                languages.Where((_, i) => string.IsNullOrWhiteSpace(text.Translations[i])).ToList();
            if (missingLanguages.Count > 0)
                ReportFault($"There is no text in {string.Join(", ", missingLanguages)}.");

            // English, at index 0, is the measure for the other languages. Sets are compared, so
            // order and repetition don't matter: "[1] [0] [0]" agrees with "[0] [1]".
            var englishPlaceholders = FindPlaceholders(text.Translations[0]);
            for (var i = 1; i < languages.Length; i++)
            {
                var placeholders = FindPlaceholders(text.Translations[i]);
                // An empty text on either side is skipped here, because it was already reported as
                // missing.
                if (text.Translations[0].Length > 0 && text.Translations[i].Length > 0
                    && !placeholders.SetEquals(englishPlaceholders))
                    ReportFault($"{languages[i]} has {FormatList(placeholders)} "
                        + $"where English has {FormatList(englishPlaceholders)}.");
            }

            // Placeholders and the line break, written as a backslash and an n, contain Latin
            // letters that would otherwise count as mistakes in the Hindi text.
            var hindiWithoutPlaceholders =
                Placeholder().Replace(text.Translations[(int)LocLanguages.Hindi].Replace(@"\n", ""), "");
            // Only the first mistake of a text is reported. Its last character tells the two kinds
            // apart: U+093C lies in the range that the first half of the pattern accepts, so only
            // the second half can end with it.
            if (InvalidHindi().Match(hindiWithoutPlaceholders) is { Success: true } invalid)
                ReportFault(invalid.Value[^1] == '\u093C'
                    ? $"The dot of \"{invalid.Value}\" is not joined to its letter. "
                        + "`dotnet run --project tools/Authoring -- texts` does that."
                    : $"Hindi is written without \"{invalid.Value}\".");
        }

        // ToDictionary throws on a repeated key, so only the first power with an id is kept.
        var powerById = content.Files.Powers.Select(row => row.Value).DistinctBy(power => power.id)
            .ToDictionary(power => (int)power.id);
        foreach (var (id, row) in content.FindNumberedTexts("CardDescID_"))
            CheckDescription(row, content.CardsById.GetValueOrDefault(id)?.abilities);
        foreach (var (id, row) in content.FindNumberedTexts("PowerDescID_"))
            CheckDescription(row, powerById.GetValueOrDefault(id)?.abilities);

        // Abilities are null when no card or power has the number in the text's id, and then there
        // is nothing to compare. Distinct turns the same mistake in several languages into one
        // fault.
        void CheckDescription(RowWithLineNumber<TextRow> row, List<AbilityRow>? abilities)
        {
            if (abilities is not null)
                foreach (var fault in row.Value.Translations
                    .SelectMany(description => FindFaults(description, abilities)).Distinct())
                    content.ReportFault(row.FileLine, $"{row.Value.Id}: {fault}");
        }
    }

    static HashSet<string> FindPlaceholders(string text) =>
        [.. Placeholder().Matches(text).Select(match => match.Value)];

    static string FormatList(HashSet<string> placeholders) =>
        placeholders.Count == 0 ? "none" : string.Join(" ", placeholders.Order());

    static IEnumerable<string> FindFaults(string description, List<AbilityRow> abilities)
    {
        if (description.Contains('#'))
            yield return "\"#\" disappears from descriptions.";
        // The order of the branches matters: abilities is indexed only after the number has been
        // found to lie within it. Abilities count from 1, so [S_2_Life] looks for Life in
        // abilities[1]. A [T_1] has no keyword group and is done after the check of its number.
        foreach (Match match in Placeholder().Matches(description))
        {
            var placeholder = match.Value;
            var parts = AbilityPlaceholder().Match(placeholder);
            if (!parts.Success)
                yield return $"A description knows no {placeholder}; write [T_1], [S_1_Life] or [K_1_CardID].";
            else if (int.Parse(parts.Groups["ability"].Value) is var abilityNumber
                && (abilityNumber < 1 || abilityNumber > abilities.Count))
                yield return $"{placeholder}: there is no ability {abilityNumber}.";
            else if (parts.Groups["keyword"] is { Success: true, Value: var valueName }
                && !(Enum.TryParse<AbilityKeywords>(valueName, out var valueKey)
                    && abilities[abilityNumber - 1].values.ContainsKey(valueKey)))
                yield return $"{placeholder}: ability {abilityNumber} has no {valueName}.";
        }
    }

    /// <summary>
    /// Finds anything in square or curly brackets, up to the first closing one, so that malformed
    /// placeholders are found and can be reported too.
    /// </summary>
    [GeneratedRegex(@"\[[^\]]*\]|\{[^}]*\}")]
    private static partial Regex Placeholder();

    // Finds two kinds of mistakes. One is a character that Hindi does not use, such as a Latin letter in an
    // untranslated word. The other is a letter followed by a separate dot (U+093C), because the font needs a single
    // character for both. This does not apply before U+094D, which marks a half letter.
    [GeneratedRegex(@"[^\u0900-\u097F0-9 !?,.():'""‘’“”+×/%–-]|.\u093C(?!\u094D)")]
    private static partial Regex InvalidHindi();

    /// <summary>
    /// Both alternatives name their number "ability", so callers read one group for either form.
    /// Only the second form fills "keyword".
    /// </summary>
    [GeneratedRegex(@"^\[(?:T_(?<ability>\d{1,3})|[SPK]_(?<ability>\d{1,3})_(?<keyword>\w+))\]$")]
    private static partial Regex AbilityPlaceholder();
}
