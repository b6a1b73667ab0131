/*
 * Handles an incoming challenge from the question to the closing message. InitialiseForSession
 * ties the popup to a session, whose callbacks report a cancellation or the end; the buttons send
 * the answer through that session. Each outcome goes through ShowMessage, which locks the answer
 * buttons and fades to one of the four groups, and OnShowCalled puts everything back for the next
 * challenge. The popup closes when the session stops.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.Battle.Network;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Social;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Asks the player whether to accept a friend's challenge.</summary>
public sealed partial class PNL_ChallengeIncoming : ChallengePopup
{
    const float FadeSeconds = 0.1f;

    CanvasGroup ChallengedGroup = null!, AcceptedGroup = null!, DeclinedGroup = null!, ChallengeCancelledGroup = null!;
    Button acceptButton = null!, declineButton = null!, selectDeckButton = null!;
    UILocLabelTextMesh nameLabel = null!, cancelledLabel = null!;
    KorvuPicture challengerPicture = null!;
    SceneObject placeholderPicture = null!;
    PrivateMatchmakingSession? session;

    UILocLabelTextMesh DeckLabel => selectDeckButton.Object.GetInChildren<UILocLabelTextMesh>()!;

    /// <summary>
    /// Must contain each group, as the reset and the fading both go through this list.
    /// </summary>
    CanvasGroup[] Groups => [ChallengedGroup, AcceptedGroup, DeclinedGroup, ChallengeCancelledGroup];

    public void InitialiseForSession(PrivateMatchmakingSession newSession)
    {
        session = newSession;
        nameLabel.SetTextDirectly(session.GetChallengerName());
        var challengerId = session.GetChallengerID();
        var challenger = ServerService.User.Friends.FirstOrDefault(friend => friend.Id == challengerId);
        // A challenger who is not in the friends list has no known look, so the placeholder stands
        // in for the figure.
        placeholderPicture.SetActive(challenger is null);
        challengerPicture.Object.SetActive(challenger is not null);
        if (challenger is not null)
            challengerPicture.Show(FriendAppearance.GetKorvuLook(challenger), Pose.Greeting);
        // The deck selection closes first, so that it does not cover the message or outlive this
        // popup.
        session.OnOtherUserCancelled += CloseDeckSelection;
        session.OnOtherUserCancelled += ChallengeCancelled;
        session.OnSessionStopped += CloseDeckSelection;
        // Leaves a second to read the message before closing.
        session.OnSessionStopped += () => Close(afterSeconds: 1);
    }

    public void UI_AcceptChallenge()
    {
        // A player without a creature and a deck cannot fight, so the challenge is declined and
        // the friend gets an answer.
        if (!UIPanelService.GetPanel<PNL_MainMenu>().RequireKorvuAndDeck())
        {
            UI_DeclineChallenge();
            return;
        }
        session?.SendAcceptedMessage();
        ShowMessage(AcceptedGroup);
    }

    public void UI_DeclineChallenge()
    {
        session?.SendDeclinedMessage();
        ShowMessage(DeclinedGroup);
    }

    public void UI_SelectDeckButtonPressed() =>
        UIPanelService.GetPanel<PNL_DeckSelectionPopup>().Show((deck, _) =>
        {
            // Sets the player's deck at once, even if the challenge is declined afterwards.
            CardService.instance.SetPlayerDeck(deck);
            DeckLabel.SetTextDirectly(deck.name);
        });

    protected override void OnShowCalled()
    {
        base.OnShowCalled();
        foreach (var group in Groups)
        {
            // Stops fades left from the last showing; their end would otherwise switch off a group
            // that has just been turned on.
            group.Object.KillTweens();
            group.Alpha = group == ChallengedGroup ? 1 : 0;
            group.Object.SetActive(group == ChallengedGroup);
        }
        acceptButton.IsInteractable = declineButton.IsInteractable = true;
        // Removes the deck name that the last challenge may have left on the button.
        DeckLabel.Set(LocIDs.Matchmaking_SelectDeck);
    }

    void CloseDeckSelection()
    {
        if (UIPanelService.PanelIsActive<PNL_DeckSelectionPopup>())
            UIPanelService.GetPanel<PNL_DeckSelectionPopup>().UI_ClosePopup_Cancel();
    }

    void ChallengeCancelled()
    {
        cancelledLabel.SetSubstituteStrings([session!.GetChallengerName()]);
        ShowMessage(ChallengeCancelledGroup);
    }

    void ShowMessage(CanvasGroup messageGroup)
    {
        // Both buttons go off together, so only one answer can be given per showing.
        acceptButton.IsInteractable = declineButton.IsInteractable = false;
        // Groups are switched off after their fade, not before, and inactive ones are skipped.
        foreach (var group in Groups)
            if (group != messageGroup && group.Object.IsActiveSelf)
                group.FadeTo(0, FadeSeconds).Then(() => group.Object.SetActive(false));
        // Must be active before it can be seen; its alpha is 0 from OnShowCalled and rises in 0.1
        // seconds while the old group fades.
        messageGroup.Object.SetActive(true);
        messageGroup.FadeTo(1, FadeSeconds);
    }
}
