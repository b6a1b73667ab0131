namespace Quorvell.Interfaces;

/// <summary>Asks the player a question that he answers with yes or no.</summary>
public interface IConfirmationDialog
{
    /// <summary>False if the question cannot be shown; then neither callback follows.</summary>
    bool ShowDialog(Action _onConfirm, Action _onDecline);
}
