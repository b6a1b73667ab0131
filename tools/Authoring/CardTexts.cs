using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>
/// Updates the English names of cards and powers, and generates their descriptions in all languages. If CardPhrases.tsv
/// already contains a description, it is used unchanged.
/// </summary>
static class CardTexts
{
    public static bool Write(ContentFiles files)
    {
        var texts = new TextFile(Path.Combine(files.Folder, "texts", "Loc_Strings.tsv"));
        var missingPhrases = UpdateTexts(texts, files);
        texts.Save();
        foreach (var phrase in missingPhrases)
            Console.Error.WriteLine($"texts/CardPhrases.tsv: {phrase} is missing.");
        return missingPhrases.Count == 0;
    }

    /// <summary>Updates the texts and returns the missing phrases. Descriptions that need them become empty.</summary>
    public static SortedSet<string> UpdateTexts(TextFile texts, ContentFiles files)
    {
        var phrases = new TextFile(Path.Combine(files.Folder, "texts", "CardPhrases.tsv"));
        var cards = files.Cards.ToDictionary(row => row.Value.id, row => row.Value);
        var missingPhrases = new SortedSet<string>();

        foreach (var card in cards.Values)
            texts.Set($"CardNameID_{card.id}", 0, card.name);
        foreach (var power in files.Powers)
            texts.Set($"PowerNameID_{(int)power.Value.id}", 0, power.Value.name);

        for (var language = 0; language < texts.LanguageCount; language++)
        {
            var describer = new AbilityDescriber(phrases, language, cards, missingPhrases);
            foreach (var card in cards.Values.Where(card => card.abilities.Count > 0))
                Describe($"CardDescID_{card.id}", card.abilities, card.type);
            foreach (var power in files.Powers)
                Describe($"PowerDescID_{(int)power.Value.id}", power.Value.abilities, CardTypesEnum.Spell);

            void Describe(string id, List<AbilityRow> abilities, CardTypesEnum type) =>
                texts.Set(id, language, phrases.Find(language, id) ?? describer.Describe(abilities, type) ?? "");
        }

        return missingPhrases;
    }
}
