using System.Text.RegularExpressions;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>
/// Checks that every text exists in every language with the same placeholders, and that those of a card refer to its
/// abilities.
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
        foreach (var (at, text) in content.Texts)
        {
            void Fault(string reason) => content.Fault(at, $"{text.Id}: {reason}");

            var missing = languages.Where((_, i) => string.IsNullOrWhiteSpace(text.Texts[i])).ToList();
            if (missing.Count > 0)
                Fault($"There is no text in {string.Join(", ", missing)}.");

            var wanted = Placeholders(text.Texts[0]);
            for (var i = 1; i < languages.Length; i++)
            {
                var found = Placeholders(text.Texts[i]);
                if (text.Texts[0].Length > 0 && text.Texts[i].Length > 0 && !found.SetEquals(wanted))
                    Fault($"{languages[i]} has {Listed(found)} where English has {Listed(wanted)}.");
            }

            var hindi = Placeholder().Replace(text.Texts[(int)LocLanguages.Hindi].Replace(@"\n", ""), "");
            if (StrangeToHindi().Match(hindi) is { Success: true } sign)
                Fault(sign.Value[^1] == '\u093C'
                    ? $"The dot of \"{sign.Value}\" is not joined to its letter. "
                        + "`dotnet run --project tools/Authoring -- texts` does that."
                    : $"Hindi is written without \"{sign.Value}\".");
        }

        var powers = content.Files.Powers.Select(row => row.Value).DistinctBy(power => power.id)
            .ToDictionary(power => (int)power.id);
        foreach (var (id, text) in content.Family("CardDescID_"))
            CheckTokens(text, content.CardById.GetValueOrDefault(id)?.abilities);
        foreach (var (id, text) in content.Family("PowerDescID_"))
            CheckTokens(text, powers.GetValueOrDefault(id)?.abilities);

        void CheckTokens(Row<TextRow> row, List<AbilityRow>? abilities)
        {
            if (abilities is not null)
                foreach (var problem in row.Value.Texts.SelectMany(words => TokenProblems(words, abilities)).Distinct())
                    content.Fault(row.At, $"{row.Value.Id}: {problem}");
        }
    }

    static HashSet<string> Placeholders(string text) => [.. Placeholder().Matches(text).Select(match => match.Value)];

    static string Listed(HashSet<string> placeholders) =>
        placeholders.Count == 0 ? "none" : string.Join(" ", placeholders.Order());

    static IEnumerable<string> TokenProblems(string words, List<AbilityRow> abilities)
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
    private static partial Regex StrangeToHindi();

    [GeneratedRegex(@"^\[(?:T_(?<ability>\d{1,3})|[SPK]_(?<ability>\d{1,3})_(?<value>\w+))\]$")]
    private static partial Regex Token();
}
