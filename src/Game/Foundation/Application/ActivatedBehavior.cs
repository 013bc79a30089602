using Engine;
using Game.Foundation;

public interface IActivated
{
    bool IsActive { get; set; }
}

/// <summary>A component that is on or off, whatever its object is, and can save which.</summary>
public abstract class ActivatedBehavior : InitializableBehavior, IActivated, IStoredData
{
    [Stored, StoredData] protected bool _IsActive;

    public new virtual bool IsActive
    {
        get => _IsActive;
        set
        {
            if (_IsActive == value)
                return;
            _IsActive = value;
            StartInitialization();
            if (value)
                Activate();
            else
                Deactivate();
        }
    }

    /// <summary>Notes the state and switches the object, without a call of the steps below.</summary>
    public virtual void SetActive(bool activate)
    {
        _IsActive = activate;
        SceneObject.Active = activate;
    }

    public FieldDataRepository GetData() => StoredDataBehavior.GetData(this);
    public void SetData(FieldDataRepository repository) => StoredDataBehavior.SetData(this, repository);

    protected abstract void Activate();
    protected abstract void Deactivate();
}
