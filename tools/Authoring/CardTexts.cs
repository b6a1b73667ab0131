/*
 * Fills the table of game texts from the content files. UpdateTexts changes the table in memory
 * only, setting the names first and then the descriptions language by language, and Write saves it
 * and reports the phrases that were missing.
 */
using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring;

/// <summary>Writes the English names of cards and powers, and their descriptions in all languages.</summary>
static class CardTexts
{
    public static bool Write(ContentFiles files)
    {
        var texts = new TextTable(Path.Combine(files.Folder, "texts", "Loc_Strings.tsv"));
        var missingPhrases = UpdateTexts(texts, files);
        // The table is saved even if phrases are missing. Their descriptions are then empty, and
        // the return value is false.
        texts.Save();
        foreach (var phrase in missingPhrases)
            Console.Error.WriteLine($"texts/CardPhrases.tsv: {phrase} is missing.");
        return missingPhrases.Count == 0;
    }

    /// <returns>The phrases that CardPhrases.tsv lacks.</returns>
    public static SortedSet<string> UpdateTexts(TextTable texts, ContentFiles files)
    {
        const int english = 0;
        var phrases = new TextTable(Path.Combine(files.Folder, "texts", "CardPhrases.tsv"));
        var cards = files.Cards.ToDictionary(row => row.Value.id, row => row.Value);
        // All languages share this set, so a phrase needed by many cards is reported once per
        // language.
        var missingPhrases = new SortedSet<string>();

        foreach (var card in cards.Values)
            texts.Set($"CardNameID_{card.id}", english, card.name);
        foreach (var power in files.Powers)
            texts.Set($"PowerNameID_{(int)power.Value.id}", english, power.Value.name);

        for (var languageIndex = 0; languageIndex < texts.LanguageCount; languageIndex++)
        {
            var describer = new AbilityDescriber(phrases, languageIndex, cards, missingPhrases);
            // Cards without abilities are skipped, so a description already in the table stays as
            // it is.
            foreach (var card in cards.Values.Where(card => card.abilities.Count > 0))
                SetDescription($"CardDescID_{card.id}", card.abilities, card.type);
            foreach (var power in files.Powers)
                SetDescription($"PowerDescID_{(int)power.Value.id}", power.Value.abilities, CardTypesEnum.Spell);

            void SetDescription(string textId, List<AbilityRow> abilities, CardTypesEnum cardType)
            {
                // A phrase stored under the id of the text itself, such as "CardDescID_12",
                // replaces the generated description. The describer then does not run, so it
                // reports nothing missing for that text.
                var handwrittenDescription = phrases.Find(languageIndex, textId);
                texts.Set(textId, languageIndex,
                    handwrittenDescription ?? describer.Describe(abilities, cardType) ?? "");
            }
        }

        return missingPhrases;
    }
}
