namespace Quorvell.Interfaces;

public interface IConfirmationDialog
{
    /// <summary>Returns false if the question cannot be shown, without calling either callback.</summary>
    bool ShowDialog(Action _onConfirm, Action _onDecline);
}
