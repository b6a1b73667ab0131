namespace Korvu.Game.Audio;

/// <summary>The base class of components that play the sounds of a card.</summary>
public class Au_Card : Component
{
    public int manaCost;
    public RuntimeCard card = null!;
    public string nameText = "";
    public string bodyText = "";

    public virtual void PopulateWithInfo(RuntimeCard _card)
    {
        card = _card;
        nameText = _card.definition.name;
        bodyText = _card.definition.bodyText;
        manaCost = _card.definition.manaCost;
    }
}
