/*
 * Copies a card's ability data, keywords, id and type name into text fields.
 */
namespace Korvu.Game.Audio;

/// <summary>Currently unused.</summary>
public sealed class Au_KorvuCreatureCard : Component
{
    public string abilityData = "";
    public string keywords = "";
    public string currentID = "";
    public string cardType = "";

    public void UpdateCard(RuntimeCard card)
    {
        // Interpolation turns null into empty text, so a card without a type still gives a string.
        // The card and its definition must not be null.
        abilityData = $"{card.definition.abilityData}";
        keywords = $"{card.keywords}";
        currentID = $"{card.cardId}";
        cardType = $"{card.definition.cardType?.name}";
    }
}
