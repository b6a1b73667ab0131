/// <summary>An event that plays a sound of a card. Currently unused.</summary>
public readonly struct CardAudio(RuntimeCard _card, string _action)
{
    public readonly int setId = _card.setId;
    public readonly int cardNumber = _card.cardId.id;
    public readonly string action = _action;
}
