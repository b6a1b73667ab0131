using Korvu.Engine.Tweens;
using Korvu.Game.Battle.Network;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Social;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>A challenge from a friend, which the player can accept or decline.</summary>
public sealed partial class PNL_ChallengeIncoming : ChallengePopup
{
    const float FadeTime = 0.1f;

    CanvasGroup ChallengedGroup = null!, AcceptedGroup = null!, DeclinedGroup = null!, ChallengeCancelledGroup = null!;
    Button acceptButton = null!, declineButton = null!, selectDeckButton = null!;
    UILocLabelTextMesh nameLabel = null!, cancelledLabel = null!;
    CreaturePicture friendPicture = null!;
    SceneObject placeholderPicture = null!;
    PrivateMatchmakingSession? session;

    UILocLabelTextMesh DeckLabel => selectDeckButton.Object.GetInChildren<UILocLabelTextMesh>()!;

    CanvasGroup[] Groups => [ChallengedGroup, AcceptedGroup, DeclinedGroup, ChallengeCancelledGroup];

    public void InitialiseForSession(PrivateMatchmakingSession _session)
    {
        session = _session;
        nameLabel.SetTextDirectly(session.GetChallengerName());
        var friend = ServerService.User.Friends.FirstOrDefault(other => other.Id == _session.GetChallengerID());
        placeholderPicture.SetActive(friend is null);
        friendPicture.Object.SetActive(friend is not null);
        if (friend is not null)
            friendPicture.Show(FriendAppearance.GetCreatureLook(friend), Pose.Greeting);
        session.OnOtherUserCancelled += CloseDeckSelection;
        session.OnOtherUserCancelled += ChallengeCancelled;
        session.OnSessionStopped += CloseDeckSelection;
        session.OnSessionStopped += () => Close();
    }

    public void UI_AcceptChallenge()
    {
        if (!UIPanelService.GetPanel<PNL_MainMenu>().CheckReadyForMatch())
        {
            UI_DeclineChallenge();
            return;
        }
        session?.SendAcceptedMessage();
        ShowGroup(AcceptedGroup);
    }

    public void UI_DeclineChallenge()
    {
        session?.SendDeclinedMessage();
        ShowGroup(DeclinedGroup);
    }

    public void UI_SelectDeckButtonPressed() =>
        UIPanelService.GetPanel<PNL_DeckSelectionPopup>().Show((deck, _) =>
        {
            CardService.instance.SetPlayerDeck(deck);
            DeckLabel.SetTextDirectly(deck.name);
        });

    protected override void OnShowCalled()
    {
        base.OnShowCalled();
        foreach (var group in Groups)
        {
            group.Object.KillTweens();
            group.Alpha = group == ChallengedGroup ? 1 : 0;
            group.Object.SetActive(group == ChallengedGroup);
        }
        (acceptButton.IsInteractable, declineButton.IsInteractable) = (true, true);
        DeckLabel.Set(LocIDs.Matchmaking_SelectDeck);
    }

    /// <summary>Closes the deck selection, because it would hide the message that the challenge is over.</summary>
    void CloseDeckSelection()
    {
        if (UIPanelService.PanelIsActive<PNL_DeckSelectionPopup>())
            UIPanelService.GetPanel<PNL_DeckSelectionPopup>().UI_ClosePopup_Cancel();
    }

    void ChallengeCancelled()
    {
        cancelledLabel.SetSubstituteStrings([session!.GetChallengerName()]);
        ShowGroup(ChallengeCancelledGroup);
    }

    void ShowGroup(CanvasGroup shownGroup)
    {
        (acceptButton.IsInteractable, declineButton.IsInteractable) = (false, false);
        foreach (var other in Groups)
            if (other != shownGroup && other.Object.IsActiveSelf)
                other.FadeTo(0, FadeTime).Then(() => other.Object.SetActive(false));
        shownGroup.Object.SetActive(true);
        shownGroup.FadeTo(1, FadeTime);
    }
}
