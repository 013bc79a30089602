using Content;
using Content.Events;
using Game.Tests.Ui;
using Game.Ui;
using Meta.Story;
using OvellPlugins.Patterns.Factory.Scene;

namespace Game.Tests.Story;

public class EndOfContentTests : StageTest
{
    [Fact]
    public void Whoever_waits_for_the_window_to_close_hears_it_once_also_when_it_is_asked_for_again()
    {
        Enter();
        var closings = 0;
        var presenter = new EndGamePresenter(new BehaviourFactory<IEndGameView>(Stage.Loader(EndOfContent.Path), stage.Windows.Transform));
        presenter.Open(() => closings++);
        for (var i = 0; i < 2; i++)
        {
            world.Run(1);
            presenter.Open();
            WindowManager.PopWindow();
            world.Run(1);
            presenter.Open();
        }
        Assert.Equal(1, closings);
    }
}
