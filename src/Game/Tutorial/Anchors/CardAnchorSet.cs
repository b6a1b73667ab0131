/*
 * Registers the markers of one card under that card's instance ID, so that the same anchor on
 * different cards can be told apart. An overriding ID wins; otherwise the ID comes from the hand
 * card among the parents or, failing that, from the board creature.
 */
namespace Korvu.Game.Tutorial.Anchors;

/// <summary>The tutorial's markers on a card in the hand or on the board.</summary>
public sealed class CardAnchorSet : Component
{
    public List<AnchorMarker> cardAnchors = [];
    public CardView? attachedCard;
    public BoardCreature? attachedBoardCreature;
    public bool instanceIDOverridden;
    public string overriddenID = "";

    /// <summary>Must be called before <see cref="Start"/>.</summary>
    public void OverrideInstanceID(string _id) => (instanceIDOverridden, overriddenID) = (true, _id);

    protected override void Start()
    {
        attachedCard = Object.GetInParents<CardView>();
        attachedBoardCreature = Object.GetInParents<BoardCreature>();
        var id = instanceIDOverridden ? overriddenID
            : $"{(attachedCard?.card ?? attachedBoardCreature?.card)?.cardId.id}";
        // Without a card, the interpolated null gives an empty text. AnchorRegistry throws on a
        // card anchor with an empty ID, so the markers stay unregistered.
        if (id.Length == 0)
            return;
        foreach (var marker in cardAnchors)
        {
            marker.SetMarkerInstanceID(id);
            marker.ManualRegister();
        }
    }
}
